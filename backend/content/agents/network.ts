/** What agents answer for: the reasons that are kept with every decision, with what is filled in. */
export const reasons = {
  buyShares: [
    '{code} at {price}: at or below the {limit} you set. Holding {held} of {most} now.',
    '{code} came down to {price}. You said {limit}, so I bought.',
  ],
  sellShares: [
    'Somebody pays {price} for {code}. You wanted {limit}.',
    '{code} at {price} is above your {limit}. Sold, no tears.',
  ],
  noBudget: ['Your budget of {budget} is spent. I watch, but I keep my hands in my pockets.'],
  overLimit: ['{code} costs more than the limits on Avalanche allow. Raise them under Limits, or buy fewer.'],
};
