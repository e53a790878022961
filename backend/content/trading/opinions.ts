/** What AI traders write and ask at the Create desk while players are few. They follow their own portfolios. */

/** With an analyst's note, by its rating. */
export const notes = {
  buy: [
    'Fell less than the others on the red days. Somebody is collecting it quietly.',
    'The last month went sideways, which is what a nap looks like on a chart.',
  ],
  hold: [
    'No reason to run, none to buy more. Sit down, have tea.',
    'It does what the market does, only slower.',
  ],
  sell: [
    'Up for ten days. Trees do not do that, and they are trying.',
    'Swings twice as wide as usual. I like my soup still.',
  ],
};

export const questions = {
  /** Asked on Monday for Friday's close, about the assets that moved most last week. */
  aWeek: 3,
  /** The level is a round number this near to the price, so that both answers are open. */
  within: 0.02,
  /** The city puts so many points on the weaker side, so the first voter can win something. */
  house: 200,
};
