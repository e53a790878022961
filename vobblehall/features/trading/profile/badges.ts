interface Badge {
  name: string;
  rule: string;
  /** Only for players with an X account. */
  onX?: true;
}

const onX = true;

/** In the order of the profile. */
export const BADGES = new Map<string, Badge>([
  ['verified', { name: 'Verified Divo', rule: 'Signed in with X', onX }],
  ['founder', { name: 'Founding Divo', rule: 'Joined with X in 2026', onX }],
  ['profile', { name: 'Storyteller', rule: 'Wrote a profile bio', onX }],
  ['duelist', { name: 'Duelist', rule: 'Played a duel', onX }],
  ['duel_champ', { name: 'Duel Champion', rule: 'Won 3 duels', onX }],
  ['first_call', { name: 'First Call', rule: 'Shared a call in the Ruvadavuzo Vev' }],
  ['sniper', { name: 'Sniper', rule: 'Friday close within 0.5%' }],
  ['perfect_week', { name: 'Perfect Week', rule: 'Every stock on the right side' }],
  ['bear_slayer', { name: 'Bear Slayer', rule: 'A short with 5%+ profit' }],
  ['diamond', { name: 'Diamond Hooves', rule: 'Held a position 7+ days' }],
  ['active_trader', { name: 'Floor Trader', rule: '50+ trades on the Dozi Dure' }],
  ['podium', { name: 'Podium', rule: 'Top 3 of a week' }],
  ['oracle', { name: 'Oracle', rule: 'Won a week' }],
  ['regular', { name: 'Regular', rule: 'Played 4+ weeks' }],
  ['bell_ringer', { name: 'Bell Ringer', rule: 'Profit on an opening bell trade' }],
  ['moon_shot', { name: 'Moon Shot', rule: 'Closed a trade at +50% or more' }],
  ['bought_top', { name: 'Bought the Top', rule: 'Closed a trade at -25% or worse' }],
  ['paper', { name: 'Paper Hooves', rule: 'Sold within a minute' }],
  ['meme_investor', { name: 'Meme Investor', rule: 'Bought shares in a meme' }],
  ['meme_early', { name: 'Early Ape', rule: 'A meme tripled after you bought it' }],
  ['meme_whale', { name: 'Meme Whale', rule: 'Shares in 5+ memes at once' }],
  ['etf_issuer', { name: 'ETF Issuer', rule: 'Launched a community ETF' }],
  ['etf_hot', { name: 'Hot ETF', rule: '5+ holders in your ETF' }],
  ['ipo_founder', { name: 'Founder', rule: 'Took a company public' }],
  ['unicorn', { name: 'Unicorn', rule: 'A company worth 50,000+ points' }],
  ['fund_manager', { name: 'Fund Manager', rule: '3+ people copy your fund' }],
  ['top_analyst', { name: 'Top Analyst', rule: '5 analyst notes right' }],
  ['bullseye', { name: 'Bullseye', rule: 'An analyst target reached' }],
  ['question_master', { name: 'Question Master', rule: 'A question with 3+ voters' }],
  ['crowd_wisdom', { name: 'Crowd Wisdom', rule: 'Won 3 questions' }],
  ['chartist', { name: 'Chartist', rule: 'Posted a chart drawing' }],
  ['clan_member', { name: 'Clan Member', rule: 'Joined a clan', onX }],
  ['clan_founder', { name: 'Clan Founder', rule: 'Founded a clan', onX }],
  ['clan_champ', { name: 'Clan Champion', rule: 'Part of a Clan of the Week', onX }],
]);
