"""The columns of the game tables.

A word is a column: its name and, after a colon, what its cells hold; whole numbers if nothing is said.
  text, name   a text "中文 / English"; a name has at most 22 English letters
  picture      a picture of the art; word: any other word; words: a list that may be empty
  decimal, signed
  item, attr, status ...  the id of a record of that table, or 0
  reward       an item, or from 100000 on a drop group
  attrs, skills  a row, or the one before it if the id ends in 0 (levels follow)
A kind with "+" is a list. "*4" is a run of four columns, "(a b)*4" repeats a group, "@20" goes on in column 20.
After the stroke stand settings of the whole table: their values begin in row 1 and run down.
What begins with "unused" has its place in the file, yet the game does nothing with it; it needs no values.
"""

ORDER = '''gametext config welfare attr badname name dropgroup droptable exp achievement giftbox item title monster mission
maplevel advanced_mount pet petcomb petmission profession shop status strengthen vip advanced_wing model roulette aiskill
aicondition airesult suitmaster advanced_weapon embed refine skin face pvp wpvp boss adventure activity mission_plus'''.split()

LIMITS = {'item': 65535, 'skin': 65535, 'aiskill': 65535, 'pet': 255, 'petmission': 255}  # what the link can carry

ADVANCED = '''
id step star attr:attr experience feedings medicine medicine_attr:attr speed:decimal told skill_levels*4 |
@14 skill_level_most pieces piece:item*4 skill_name:name skill_icon:picture skill_food:item
(skill_cost skill_attr:attr)*4 step_most stars medicine_item:item look_step look_name:name unused_look_text:text look_model:word'''

COLUMNS = {
    'attr': 'id power unused_pvp (value:signed part:decimal)*6 percent:decimal*25 quality',
    'dropgroup': 'id same items:item*20 label:word',
    'droptable': 'id (rate item:reward amount)*10 minutes',
    'exp': 'id need*300',
    'achievement': 'id page kind map_level name:name text:text goals*10 rewards:droptable*10 icon:picture',
    'giftbox': '''id kind name:name text:text dollars:decimal product:word unused_icon:picture level_least level_most priority
        content:droptable vip_days daily:droptable unused_diamonds vip_points weekdays:whole+ day_diamonds zero_days zero_index
        period counter times condition condition_values:whole+ seconds |
        free:droptable*3 unused_score_days unused_score_diamonds pass_steps pass_score pass_reward:droptable pass_vip_reward:droptable
        fund_steps fund_times fund_reward:droptable unused_pet_pieces first_steps first_value first_reward:droptable''',
    'item': '''id kind part name:name text:text type:text history:text icon:picture model:word sell diamonds break_coins
        break_item:item break_amount seconds quality stack unused_cooling_group unused_cooling effect value attr:attr random_least random_most
        random_first:attr random_last:attr status:status status_text:text chance set title:title material:item materials
        level sources:words half_suit:attr suit:attr''',
    'title': '''id name:name text:text icon:picture attr:attr damage merit reward:droptable exchanges exchange_experience
        exchange_merit scrolls scroll_diamonds scroll_merit royal_scrolls royal_diamonds royal_merit''',
    'monster': '''id model:model name:name text:text title:text race kind level experience*2 coins*2 drop:droptable attr:attr
        skills power | @18 set born:status+ (condition:aicondition casts skill:aiskill)*3''',
    'mission': '''id level map_level name:name text:text unused_short:text kind unused_goal goal reward:droptable score icon:picture''',
    'maplevel': '''id scene area light coins experience two_minutes:droptable hour:droptable kills monster_level models:model*3
        attr:attr attr_more:attr attr_factor:decimal monsters*2 kill_experience*2 kill_coins*2 race boss_model:model
        boss_attr:attr boss_attr_more:attr boss_attr_factor:decimal boss_skills boss_experience*2 boss_coins*2
        boss_drop:droptable first_victory:droptable power boss_power limit''',
    'advanced_mount': ADVANCED,
    'pet': '''id name:name text:text race quality type models:word*3 icon:picture unused_from_shop unused_from_market from_wheel unused_from:text
        told speed:decimal piece:item skill:skills soul:skills soul_condition:aicondition gift_name:name gift_icon:picture
        gift_text:text attr:attr star_attr:attrs level_attr:attrs affection_attr:attrs gift_attr:attrs passive_attr:attrs
        blood_attr:attrs variation_attr:attrs |
        star_pieces:whole+*3 place_levels*4 place_vip level_most level_food:item level_food_experience level_experience*4
        break_item:item break_amount affection_most affection_experience gift_levels soul_most soul_item:item soul_amount
        passive_most passive_item:item passive_coins passive_amount awakening_most unused_awakening_pieces blood_levels
        variation_levels blood_item:item blood_item_experience blood_experience*4 variation_item:item
        variation_item_experience variation_experience*4 @74 (kin_statuses:status+ kin_text:text)*3 kin_limit kin_monsters
        kin_heroes hero_share:decimal hero_share_level:decimal reset_diamonds affection_levels passive_levels passive_stars''',
    'petcomb': 'id group name:name kind level pet_1:pet value_1 pet_2:pet value_2 attr:attr',
    'petmission': '''id quality weight icon:picture seconds pets reward:droptable demands:word*3 extra:droptable name:name
        text:text''',
    'profession': 'id unused_step attr:attr level_attr:attr skills:skills*6',
    'shop': '''id item:item kind amount counter map_least map_most map_level level guild_level currency prices:whole+
        unused_old_price | refresh_minutes refresh_diamonds''',
    'status': '''id name:name text:text icon:picture effect:word layers layers_first:signed kind (ends:decimal ends_all)*5
        ends_more:decimal*3 value:decimal seconds:decimal every:decimal attr:attr skill:aiskill status:status more_seconds
        base base_attr base_part:decimal''',
    'strengthen': 'id slot level item:item amount attr:attr | level_most',
    'vip': '''label:word id points gift:droptable gift_diamonds super_gift:droptable super_gift_diamonds super_gift_price
        offline_seconds arena beacon_war unused_errands unused_trials sweeps shop blessings unused_guild_boss luck_tree fewer_kills writs bag
        unused_lines        text:text | unused_point_items:item*3 unused_tip_map_level unused_tip_level login_steps login_points''',
    'advanced_wing': ADVANCED,
    'model': 'id model:fighter scale:decimal range:decimal speed:decimal icon:picture name:name born:sound dead:sound hit:sound blows:sound*2',
    'roulette': '''id kind weekday level_least level_most diamonds ticket:item (item:item amount weight vip loops unused_more)*20 |
        unused_pet_diamonds pet_ticket:item sssr_every ssr_every @133 unused_pet_shares:whole+ pet_items:item @136
        unused_pair_diamonds unused_pair_shares        pair_days pairs:pet+ @144 pair_ticket:item''',
    'aiskill': '''id name:name text:text effect:text icon:picture animation:word cooling:decimal priority cast cast_kind
        cast_value:decimal cast_every:decimal breaks break_at:decimal*3 target enemies target_numbers*2 result:airesult
        copy_damage:decimal learnt raise_level raise_coins power sound:sound |
        level_most rune_level_most (rune:status rune_opens rune_item:item)*4 rune_amount unused_rune_power*24''',
    'aicondition': '''id life_least:decimal life_most:decimal time_least time_most life_at:whole+ time_at:whole+ lost_kind
        lost_owner lost_times gained_kind gained_owner gained_times after_skill:aiskill attacks after_break:aiskill dead every
        owner_hits''',
    'airesult': '''id hurt equally result:decimal*5 copies copy_seconds:decimal summon:monster+ summon_amount:whole+
        divide:monster divide_amount statuses:status+ unused_life_back:decimal''',
    'suitmaster': 'id kind level name:name text:text amount entry_level entry_quality attr:attr advanced:decimal',
    'advanced_weapon': ADVANCED,
    'embed': 'id slot hole map_level colour',
    'refine': '''id slot level item:item amount chance failure_chance break_item:item break_amount hero_level attr:attr |
        level_most''',
    'skin': '''id name:name kind model:word icon:picture quality index piece:item pieces attr:attrs |
        level_most suits suit_steps suit_levels suit_attr:attr*10 suit_pieces*10 suit_name:name''',
    'face': 'id kind bit opens_itself item:item amount attr:attr icon:picture',
    'pvp': '''id win:droptable win_experience lose:droptable lose_experience record_diamonds tickets refresh_seconds
        unused_told_range unused_told_top unused | @15 best_steps best_rank best_reward:droptable day_steps day_range:word day_reward:droptable
        ticket_diamonds''',
    'wpvp': '''id name:name league step star stars streak_doubles lose_takes win:droptable win_experience lose:droptable
        lose_experience | leagues league_reward:droptable*4 opens*3 closes*3 unused_level unused_map_level tickets ticket_minutes
        week_rewards week_reward:droptable ticket_diamonds''',
    'boss': '''id boss kind opens vip monster:monster back_seconds stays_seconds index sweep_vip unused_reward:droptable
        owner_reward:droptable unused joined_reward:droptable | personal_times met_times tickets ticket_seconds owner_waits
        ticket:item fight_seconds opens_hour closes_hour unused_told_before unused_world_seconds world_life world_more:decimal
        power_diamonds power_times revive_diamonds joined:droptable last_blow:droptable world_times unused_tips unused_tip_life:decimal
        ranks rank_range:word rank_reward:droptable unused_1 unused_double_reward:droptable unused_2 world_text:text
        field_text:text world_level:word field_level:word''',
    'adventure': '''id kind star name:name level clears reward:droptable sweep_vip monster:monster |
        dungeon_view:item*2 dungeon_level:word dungeon_seconds dungeon_times trial_view:item*2 trial_level:word unused_trial_seconds
        trial_levels trial_hero_level trial_times trial_boss:monster trial_first:droptable trial_again:droptable trial_sweep_vip
        expedition_view:item*2 expedition_level:word expedition_reward:droptable expedition_rank_reward:droptable
        expedition_score expedition_boss:monster errand_view:item*2 errand_diamonds errand_condition unused_underworld_levels
        underworld_diamonds (underworld_range:word underworld_reward:droptable)*5 tower_floors tower_condition
        (tower_days:whole+ tower_boss:monster tower_reward:droptable)*3''',
    'activity': '''id opening week weekday kind title:name text:text step_text:text steps goals*7 rewards:droptable*7 |
        opening_server opening_days unused_bought_least unused_bought_ranges unused_bought_range:word
        unused_bought_reward:droptable*7 unused_spent_least unused_spent_ranges unused_spent_range:word unused_spent_reward:droptable daily_days (daily_diamonds daily_reward:droptable)*3 daily_suit
        daily_suit_power''',
    'mission_plus': '''id story line chapter kind goal reward:droptable chapter_reward:droptable |
        goal_kind goal_name:name goal_text:text choices line_1:pet line_2:pet line_3:pet''',
}
