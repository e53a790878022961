/** All procedures that the page can call. Other exports of these files are ignored. */

export { empire_agent_applied, empire_agent_office } from './features/agents/hire/office.ts';
export { net_create } from './features/agents/network/agents.ts';
export { net_buy } from './features/agents/network/buying.ts';
export { net_me } from './features/agents/network/own.ts';
export { net_public, net_shop_list } from './features/agents/network/public.ts';
export { net_set } from './features/agents/network/running.ts';
export { net_price, net_stock, net_unlist } from './features/agents/network/shop.ts';
export { net_wallet } from './features/agents/network/wallets.ts';
export { agent_follow } from './features/agents/work/following.ts';
export { agent_job_fund, agent_job_set } from './features/agents/work/jobs.ts';
export { agent_jobs_me } from './features/agents/work/own.ts';
export { agent_zezo_public } from './features/agents/work/public.ts';
export { agent_trader_sell_all, agent_trader_set } from './features/agents/work/trader.ts';
export { exchange_market } from './features/agents/zezo-exchange/market.ts';
export { exchange_order_cancel, exchange_order_place } from './features/agents/zezo-exchange/orders.ts';
export { exchange_me } from './features/agents/zezo-exchange/own.ts';
export { exchange_agent_set } from './features/agents/zezo-exchange/trading-agent.ts';
export * from './features/building/building.ts';
export { empire_build_queue } from './features/building/building-time.ts';
export * from './features/building/insurance.ts';
export * from './features/building/own-house.ts';
export * from './features/building/parking.ts';
export { empire_repair } from './features/building/ruins.ts';
export { empire_build_house3d } from './features/building/town-house.ts';
export * from './features/building/upgrade.ts';
export { clash_attack, clash_state } from './features/clans/clan-clash.ts';
export { wars_attack, wars_state } from './features/clans/clan-wars.ts';
export * from './features/clans/clash-challenges.ts';
export * from './features/clans/headquarters.ts';
export * from './features/clans/joining.ts';
export * from './features/clans/leading.ts';
export * from './features/clans/loans.ts';
export {
  empire_board,
  empire_meetup_add,
  empire_meetup_del,
  empire_meetup_go,
} from './features/clans/meetups.ts';
export * from './features/clans/wall.ts';
export { clan_challenges } from './features/clans/weekly-battle.ts';
export { empire_bet, empire_game_info } from './features/contests/big-game.ts';
export {
  empire_contest,
  empire_contest_enter,
  empire_contest_vote,
} from './features/contests/build-contest.ts';
export { empire_map_award_claim, empire_map_awards_me } from './features/contests/map-awards.ts';
export { my_prizes, my_wallet, prize_race } from './features/contests/prizes.ts';
export { empire_season_claim, empire_season_me } from './features/contests/season.ts';
export { tourney_intent } from './features/contests/tournaments/entering.ts';
export { tourney_list } from './features/contests/tournaments/list.ts';
export * from './features/creations/drafts.ts';
export { empire_ai_me } from './features/creations/pixel-artist.ts';
export * from './features/creations/placing.ts';
export * from './features/creations/works.ts';
export * from './features/furnishing/furniture.ts';
export * from './features/furnishing/nft-studio/drafts.ts';
export * from './features/furnishing/nft-studio/gallery.ts';
export * from './features/furnishing/nft-studio/garden.ts';
export * from './features/furnishing/nft-studio/own.ts';
export * from './features/furnishing/nft-studio/reports.ts';
export * from './features/furnishing/nft-studio/selling.ts';
export * from './features/furnishing/rooms.ts';
export { empire_buy_car, empire_sell_car } from './features/garage/garage.ts';
export * from './features/guide/achievements.ts';
export { empire_goal_claim, empire_goals_me } from './features/guide/challenges.ts';
export { empire_finished_claim } from './features/guide/collect-all.ts';
export { empire_mission_claim, empire_missions } from './features/guide/missions.ts';
export { empire_quest_claim, empire_quests } from './features/guide/quests.ts';
export * from './features/guide/skills.ts';
export { empire_story_claim, empire_story_me } from './features/guide/story.ts';
export { empire_happy_info } from './features/hall/happy-hour.ts';
export { empire_like } from './features/hall/likes.ts';
export { empire_set_ordinance } from './features/hall/ordinances.ts';
export { empire_level_info, empire_me } from './features/home-screen/empire.ts';
export * from './features/home-screen/needs.ts';
export * from './features/hotel/hotel.ts';
export {
  empire_buy_land,
  empire_buy_parcel,
  empire_land_price,
  empire_parcel_price,
  empire_sell_land,
} from './features/land/land.ts';
export { empire_collect, empire_rate } from './features/land/rent.ts';
export { empire_to_sell } from './features/land/to-sell.ts';
export { empire_arcade_me, empire_slot, empire_wheel } from './features/leisure/arcade.ts';
export { empire_beauty } from './features/leisure/beauty.ts';
export * from './features/leisure/counter.ts';
export { empire_fish } from './features/leisure/fishing.ts';
export { empire_hunt_claim, empire_hunt_list } from './features/leisure/golden-coins.ts';
export { empire_golf } from './features/leisure/golf.ts';
export { empire_jobs, empire_jobs_me, empire_wage_set, empire_work } from './features/leisure/jobs.ts';
export * from './features/leisure/kitchen.ts';
export { empire_menu_add, empire_menu_all, empire_menu_of } from './features/leisure/menus.ts';
export {
  empire_pet_buy,
  empire_pet_feed,
  empire_pet_set,
  empire_pets_all,
  empire_pets_me,
  empire_pets_of,
} from './features/leisure/pets.ts';
export { empire_race } from './features/leisure/races.ts';
export {
  empire_shop_buy,
  empire_shop_list,
  empire_shop_unlist,
  empire_shops,
} from './features/leisure/shops.ts';
export {
  empire_may_supply,
  empire_supply_cancel,
  empire_supply_deliver,
  empire_supply_list,
  empire_supply_post,
} from './features/leisure/supply/deals.ts';
export {
  empire_auction_bid,
  empire_auction_cancel,
  empire_auction_create,
  empire_auction_least,
  empire_auctions,
} from './features/markets/auctions.ts';
export {
  empire_water_info,
  empire_water_offer2,
  empire_water_rent,
  empire_water_unoffer,
} from './features/markets/beach-rentals.ts';
export { empire_token_may_buy } from './features/markets/deeds/buying.ts';
export { empire_deed_bids, empire_deed_offers_of, empire_deeds } from './features/markets/deeds/deeds.ts';
export * from './features/markets/deeds/palaces.ts';
export { empire_ed_list, empire_ed_place, empire_ed_unlist } from './features/markets/editions.ts';
export { empire_fair_prices } from './features/markets/fair-prices.ts';
export { empire_hot_buy, empire_hot_info } from './features/markets/hot-properties.ts';
export {
  empire_offer_answer,
  empire_offer_cancel,
  empire_offer_make,
  empire_offer_prices,
  empire_offers_mine,
} from './features/markets/offers.ts';
export {
  empire_buy_listing,
  empire_list_sale2,
  empire_may_buy,
  empire_sale_prices,
  empire_unlist,
} from './features/markets/property.ts';
export { empire_realty_me } from './features/markets/realty.ts';
export { empire_storage } from './features/markets/storage.ts';
export { empire_trade_propose, empire_trades_me } from './features/markets/storage-trades.ts';
export {
  empire_trade_answer,
  empire_trade_list,
  empire_trade_offer,
} from './features/markets/trades.ts';
export { empire_vault } from './features/markets/vault-shop.ts';
export { empire_market_watch_set, empire_market_watching } from './features/markets/watching.ts';
export {
  empire_bank_borrow,
  empire_bank_me,
  empire_bank_mortgage,
  empire_bank_repay,
} from './features/money/bank.ts';
export {
  empire_co_buy,
  empire_co_claim,
  empire_co_sell,
  empire_companies_info,
} from './features/money/companies.ts';
export { empire_daily_claim, empire_earn, empire_starter_claim } from './features/money/earning.ts';
export { empire_tourism_claim, empire_tourism_me } from './features/money/map-income.ts';
export {
  empire_partner_answer,
  empire_partner_end,
  empire_partner_invite,
  empire_partner_prices,
  empire_partners_at,
  empire_partners_me,
} from './features/money/partners.ts';
export * from './features/money/savings.ts';
export * from './features/money/stock-exchange.ts';
export { empire_task_finish, empire_task_start } from './features/money/tasks.ts';
export { empire_trade_me } from './features/money/trading.ts';
export { empire_bell_ring, empire_wallstreet } from './features/money/wall-street.ts';
export { wallet_bonus_me } from './features/money/wallet-bonus.ts';
export * from './features/players/build-partners.ts';
export * from './features/players/channels.ts';
export * from './features/players/chat/chat.ts';
export { empire_fireworks } from './features/players/fireworks.ts';
export { empire_follow, empire_follow_answer, empire_social_counts } from './features/players/follows.ts';
export { empire_ref_me } from './features/players/friend-rewards.ts';
export { empire_inviter, empire_referral } from './features/players/friends.ts';
export { empire_gift, empire_gifts_me, empire_may_give } from './features/players/gifts.ts';
export * from './features/players/levels/levels.ts';
export { empire_set_look } from './features/players/looks.ts';
export * from './features/players/messages.ts';
export * from './features/players/names.ts';
export { empire_notices } from './features/players/notices.ts';
export * from './features/players/online.ts';
export * from './features/players/profile.ts';
export * from './features/players/referrals.ts';
export { empire_look_me, empire_look_set, empire_x_all } from './features/players/shop.ts';
export { empire_cos_apply, empire_cos_buy } from './features/players/styles.ts';
export { insert_brainstorm_fires, insert_brainstorm_reports } from './features/trading/calls/answers.ts';
export { insert_brainstorm_ideas } from './features/trading/calls/posting.ts';
export { etf_create, ipo_create } from './features/trading/create/founding.ts';
export { fund_follow, fund_open } from './features/trading/create/funds.ts';
export { cx_trade } from './features/trading/create/market.ts';
export { analyst_post } from './features/trading/create/notes.ts';
export { q_create, q_vote } from './features/trading/create/questions.ts';
export { ipo_report } from './features/trading/create/reports.ts';
export { empire_bonus_claim, empire_bonus_info } from './features/trading/desk/clan-bonus.ts';
export { desk_cancel, desk_order } from './features/trading/desk/orders.ts';
export { desk_trade } from './features/trading/desk/trading.ts';
export { duel_create, duel_respond } from './features/trading/duels.ts';
export * from './features/trading/lobby-missions.ts';
export { mx_list, mx_vote } from './features/trading/memes/listing.ts';
export { mx_trade } from './features/trading/memes/trading.ts';
export { insert_vobble_predictions, my_predictions } from './features/trading/predictions/picks.ts';
export { save_profile } from './features/trading/profile.ts';
export { korl_week_stats } from './features/trading/week-report.ts';
export { empire_korl_perks_me } from './features/wallet/boosts.ts';
export { empire_burn_intent } from './features/wallet/burns.ts';
export * from './features/wallet/vip.ts';
export {
  empire_tlw_discount_me,
  empire_wallet_streak,
  empire_wallet_streak_claim,
} from './features/wallet/wallet.ts';
export * from './features/worlds/beach.ts';
export { empire_island_price } from './features/worlds/island.ts';
export { empire_hl_quote, empire_hl_save } from './features/worlds/lakes/building.ts';
export { empire_hl_extra } from './features/worlds/lakes/life.ts';
export { empire_hl_like } from './features/worlds/lakes/likes.ts';
export { empire_hl_all } from './features/worlds/lakes/lots.ts';
export { empire_hl_book, empire_hl_rent_set } from './features/worlds/lakes/nights.ts';
export { empire_hl_party_join, empire_hl_party_start } from './features/worlds/lakes/parties.ts';
export { empire_wk_claim, empire_wk_hunt_me } from './features/worlds/lakes/treasures.ts';
export { empire_mycity_get, empire_mycity_save } from './features/worlds/my-zezo/building.ts';
export { empire_mycity_expand, empire_mycity_tax } from './features/worlds/my-zezo/growing.ts';
export { empire_mycity_board } from './features/worlds/my-zezo/race.ts';
export {
  empire_mycity_like,
  empire_mycity_list,
  empire_mycity_visit,
} from './features/worlds/my-zezo/visiting.ts';
export {
  empire_farm_buy,
  empire_farm_collect,
  empire_farm_feed,
  empire_farm_make,
  empire_farm_me,
} from './features/worlds/village/farm.ts';
export * from './features/worlds/village/garden.ts';
export * from './features/worlds/village/homes.ts';
export { empire_order_fill, empire_order_skip } from './features/worlds/village/orders.ts';
export {
  empire_park_build,
  empire_park_move,
  empire_park_price,
  empire_park_quote,
  empire_park_remove,
  empire_park_rotate,
} from './features/worlds/zire-vivi/building.ts';
export { empire_park_award, empire_park_awards_me } from './features/worlds/zire-vivi/goals.ts';
export * from './features/worlds/zire-vivi/guestbook.ts';
export {
  empire_park_collect,
  empire_park_set,
  empire_park_top,
  empire_park_view,
} from './features/worlds/zire-vivi/running.ts';
export {
  empire_cfg_get,
  empire_korl_drop,
  empire_korl_intent,
  empire_pay_quote,
} from './payments/intents.ts';
