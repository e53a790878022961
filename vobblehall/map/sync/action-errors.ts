import { ERR, errText } from '../../core/errors.ts';

/** What the city says for each code that it refuses with. Features add theirs, or say it better. */
export const CERR: Record<string, string> = {
  already_yours: 'You already own this hot spot. Wait until someone buys it from you.',
  bad_ref: 'This order expired. Close the window and try again.',
  bad_wallet: 'Connect a wallet first.',
  vip_only: 'This one is for Zera Rizo VIP members only.',
  korl_only: 'This one is for sale in $KORL only.',
  no_price: 'No live price for this stock right now. Try again later.',
  wrong_wallet: 'Pay from the same wallet you started with.',
  no_ref_in_tx: 'That payment is missing its code. Contact the team.',
  amount_mismatch: 'The amount that arrived does not match. Contact the team with your transaction.',
  bridge_failed: 'The swap failed and was refunded by Relay.',
  need_korl: 'You already have 2 of this ride. The 3rd one is paid in $KORL.',
  party_today: 'You already threw a party today. Throw the next one tomorrow.',
  no_party: 'This party is over.',
  party_joined: 'You are already at this party.',
  already_found: 'You already found this one.',
  bad_spot: 'Nothing to find here.',
  own_house: 'That is your own house.',
  already_staying: 'You are already staying in a Lakes house. One stay at a time.',
  fully_booked: 'This house already had 3 guests today. Try another house.',
  liked_today: 'You already liked this house today. Come back tomorrow.',
  not_for_rent: 'This house is not for rent right now.',
  house_too_small:
    'Build a bit more first: a house needs at least 2,000 coins of building before you can rent it out.',
  house_empty: 'There is nothing built on this lot yet.',
  bad_price: 'Enter a valid price.',
  still_building: 'Still being built or upgraded. Wait until it is done, or finish it now with $KORL.',
  bid_low: 'Your bid is too low. It must be at least 5% above the highest bid.',
  has_bids: 'This auction already has bids, so it can’t be cancelled.',
  no_votes: 'You used your 3 votes this week.',
  no_wallet: 'Link your wallet first (Holder perks).',
  wallet_first: 'Use your KORL Wallet today first (a swap or a send), then claim.',
  perk_max: 'You already bought the maximum of this boost.',
  nothing_to_do: 'Nothing is waiting on your farm right now.',
  need_vhome: 'You need a Village home for the farm.',
  farm_full: 'You have the maximum of this one.',
  farm_busy: 'Still busy. Collect first.',
  no_visitors: 'Build something first: tourists come for your buildings.',
  not_ready: 'Not ready yet. Wait a little.',
  order_cap: 'You delivered 12 orders today, the daily maximum. New trucks tomorrow.',
  need_level: 'Your empire level is too low for this one yet.',
  week_limit_render:
    'You made 2 renders this week, the weekly maximum. You can make a new one when the 7 days are over. You can still edit your drafts.',
  week_limit_house:
    'You designed 1 house this week, the weekly maximum. You can design a new one when the 7 days are over. You can still edit your drafts.',
  biz_limit:
    'You already run 2 businesses from the 3D Render Studio. Place this one as a normal building, or remove one first.',
  bell_done: 'You already rang the bell today. Come back tomorrow!',
  garage_full: 'Your garage is full: max 5 cars, 3 boats, 4 jet skis or kayaks and 2 jets.',
  no_award: 'That trophy is already placed.',
  not_yours: 'That is not your plot.',
  tile_built: 'There is already a building here.',
  sign_in: 'Sign in with X or an email account to build.',
  need_4_plots:
    'A house you design stands on 4 plots (2 x 2). You need this plot and the three plots to the right of and below it, all yours and empty.',
  house_part: 'This plot is part of your house. Select the house itself to change it.',
  move_blocked: 'No room there: every plot you move to must be yours and empty.',
  move_busy: 'This building is for sale or rented out. End that first, then move it.',
  cant_move: 'This building cannot be moved.',
  nothing_here: 'There is nothing to move on that plot.',
  not_buildable: "You can't build here: that is a road, a plaza or the empty strip beside the railway.",
  tile_taken: 'Someone just bought this plot.',
  no_clan: 'Join a clan first.',
  downtown_is_open: "Downtown is open to everyone and can't be a clan district.",
  district_taken: 'Another clan already owns this block.',
  clan_has_district: 'Your clan already has a district.',
  block_not_empty: 'Only an empty block can become a clan district.',
  clan_district: 'This block belongs to another clan.',
  max_tiles: 'You own the most plots your level allows. Level up to expand.',
  not_adjacent: 'In a neighbourhood where you already own land, a new plot must touch one of your plots.',
  area_limit:
    'You already own land in as many neighbourhoods as your level allows. Level up to start in another one, or buy next to your own plots. The Industrial Zone and Industrial Park are always open.',
  in_debt: 'You are in debt. Sell something or trade back into profit first.',
  no_coins: 'Not enough coins.',
  first_shop: 'These coins are kept for your first shop. Build it, and the rest is yours to spend.',
  first_shop_plot: 'This plot is kept for your first shop. Build that here, then anything you like.',
  first_plot_road: 'Your first shop needs a street beside it. Start on one of the green plots.',
  sell_building_first: 'Sell the building on this plot first.',
  bad_item: 'Unknown building.',
  level_low: 'Your empire level is too low for that.',
  nothing_built: 'Nothing to sell here.',
  nothing_to_collect: 'No rent to collect yet.',
  too_small: 'The minimum is 100 coins.',
  already_claimed: "You already claimed this week's clan bonus.",
  no_profit_yet: 'No trading profit this week yet.',
  not_in_your_clan: 'You can only lend to members of your clan.',
  not_yourself: "You can't lend to yourself.",
  bad_terms: 'Check the amount, interest and term.',
  too_many_offers: 'You have 5 open offers already.',
  no_offer: 'This offer is no longer open.',
  lender_short: "The lender doesn't have the coins anymore.",
  no_loan: 'This loan is already closed.',
  not_yet: 'You can collect once the loan is overdue.',
  need_parcel: 'You need a full 2×2 or 3×3 block of your own empty plots for this.',
  kept_for_newcomers: 'The last free plots here are kept for new players.',
  holder_only: 'This building is for $KORL holders. Link a wallet that holds enough $KORL.',
  war_block: 'The 4 blocks around Downtown are a war zone: no clan can claim them as a district.',
  no_gems: 'Not enough gems. Burn $KORL for gems in the AVAX Shop.',
  owned: 'You already own this style.',
  not_owned: 'Buy this style first.',
  no_building: 'Select one of your buildings on the map first.',
  no_car: 'Buy a car first.',
  liked: 'You already liked this city this week.',
  like_limit: 'You can like 20 cities per week.',
  self_like: "You can't like your own city.",
  ref_done: 'You already used an invite.',
  ref_too_late: 'Invites only count in your first 3 days.',
  self_ref: "You can't invite yourself.",
  bad_handle: 'That player is not in Korl Zezo yet.',
  listed: 'This plot is listed for sale. Unlist it first.',
  leased: 'This plot is rented out or listed right now.',
  listing_gone: 'That is no longer available.',
  own_listing: 'That one is yours.',
  not_business: 'Only businesses can be rented out.',
  not_damaged: 'Nothing to repair here.',
  not_mayor: 'Only the Mayor can do that.',
  ordinance_wait: 'The Mayor can sign one ordinance per 24 hours.',
  too_small_house: 'Your house needs at least 4 rooms (3D houses: 4 walls and 4 floor tiles).',
  house_zone: '3D houses are built in The Suburbs or Divo Hills.',
  industry_zone: 'Factories and other industry go in the Industrial Zone.',
  level_locked: 'Something in your house unlocks at a higher level.',
  bad_design: 'Something is wrong with this design.',
  gives_too_much: 'That is more than you can give away yet.',
  gets_too_much: 'You got a lot from other players lately. Try again in some days.',
  other_gives_too_much: 'That is more than the other player can give away yet.',
  other_gets_too_much: 'The other player got a lot from others lately. Try again in some days.',
  price_high: 'That is far above what it is worth. Ask for less.',
  too_dear: 'That is far more than the city would ask you for the same.',
  price_low: 'That is far below what it is worth. Ask for more.',
  trophy_plot: "Trophies can't be sold or rented.",
  bad_mode: 'Pick coins or gems.',
  share_full: 'Max 4 partners and 70% per business.',
  repair_first: 'Repair the building first, then insure it.',
  loan_open: 'Pay back your current loan first.',
  loan_limit: 'That is more than the bank lends you right now.',
  loan_gone: 'That loan is already closed.',
  mortgage_home: 'Mortgages are only for homes.',
  mortgage_small: 'Mortgages are for homes of 10,000 coins or more.',
  mortgage_max: 'You already have 3 mortgages. Pay one off first.',
  mortgaged: 'The bank still has a share in this home. Pay off the mortgage first, or sell it to the city.',
  bad_size: 'Pick a parcel from 2×2 up to a whole superblock (15×15).',
  no_road:
    'Homes, businesses and services must touch a road. Lay a road on a plot next to it first: roads are free.',
  daily_done: "You already claimed today's reward. Come back tomorrow!",
  task_cap: 'You finished 12 tasks today. New ones tomorrow.',
  task_busy: 'Finish your current task first.',
  task_running: 'Not there yet. Wait for the timer.',
  task_taken: 'You already did that task.',
  bad_task: 'That task is gone. New tasks are ready.',
  bad_step: 'Unknown step.',
  step_open: 'Finish that step first.',
  step_paid: 'You already have the coins for that step.',
  min_1000: 'Save at least 1,000 coins.',
  savings_max: 'You can save up to 1,000,000 coins.',
  no_savings: 'There is nothing in your savings.',
  no_interest_yet: 'Interest is paid per full day. Come back tomorrow.',
  wrong_zone: "That building can't go in this district.",
  bad_amount: 'Enter an amount of coins.',
  price_cap:
    "Too high: the city never charges more than 300,000 $KORL, and player prices can't go above the total supply.",
  leases_closed: 'Renting out businesses has stopped: rent always goes to the owner.',
  hold_15: 'Hold a fresh buy for at least 15 minutes before you sell.',
  buyer_no_coins: 'The buyer no longer has enough coins.',
  in_use: 'That item is in one of your homes. Take it out first.',
  not_home: 'Only homes have an inside you can furnish.',
  bad_floor: 'Pick one of the floors.',
  bad_layout: "Something in the room doesn't fit. Move it and try again.",
  too_many: "That's the limit.",
  too_many_drafts: 'You have 10 drafts. Mint or delete one first.',
  bad_art: 'The artwork could not be saved. Try a smaller image.',
  bad_name: 'Give it a name of 2 to 40 characters.',
  bad_supply: 'Choose 1 to 100 editions.',
  max_rentals: 'You can rent 2 at a time.',
  island_korl: 'Zare Vurez plots are paid in $KORL.',
  island_locked: 'Zare Vurez opens at empire level 9.',
  island_only: 'That building is for Zare Vurez only.',
  pay_korl: 'This is paid in $KORL.',
  korl_vehicle: "Vehicles bought with $KORL can't be sold for coins.",
  listing_busy: 'Someone is paying for this right now. Try again in a few minutes.',
  seller_no_wallet: "The owner hasn't linked a wallet, so they can't receive $KORL.",
  place_first: 'Place it on a plot first.',
  need_empty_plot: 'Select one of your empty plots on the map first.',
  bad_days: 'Choose a valid number of days.',
  tx_failed: 'The transaction failed on Avalanche.',
  tx_timeout: 'Avalanche is slow right now. Check your wallet and try again.',
  no_korl_price: 'The $KORL price is not available right now.',
  price_old: 'That price has run out. Start again for a new one.',
  short_of_korl: "There isn't enough $KORL in this wallet.",
  pay_slow: "Your payment is still on its way. You don't need to pay again: it counts as soon as it arrives.",
  wrong_chain: 'Your wallet is still on another network. Change it to Avalanche and try again.',
};

/** A sentence for the player in place of a refusal. */
export function cErr(error: unknown) {
  return sentenceFor(textOf(error)) ?? errText(error);
}

/** The same for a payment: where money is at stake, what nobody has a sentence for is told as it came. */
export function payErr(error: unknown) {
  const text = textOf(error);
  const known = sentenceFor(text);
  if (known) return known;
  console.error('A payment failed', error);
  return `Payment error: ${text.replace(/[\r\n]+/g, ' ').slice(0, 120)}`;
}

/** Wallets and edge functions refuse with records of their own. */
function textOf(error: unknown) {
  const { message, error: code } = (error ?? {}) as { message?: unknown; error?: unknown };
  return String(message ?? code ?? error ?? '');
}

/** The longest code goes first, as "house_too_small" holds "too_small". */
function sentenceFor(text: string) {
  let found = '';
  for (const code of Object.keys(CERR)) if (code.length > found.length && text.includes(code)) found = code;
  return CERR[found];
}

/** Whether a message is one of those sentences. */
export function isRefusal(message: string) {
  return [CERR, ERR].some((sentences) => Object.values<string>(sentences).includes(message));
}
