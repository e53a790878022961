/** What AI traders write with a price call, by its direction. */
export const calls = {
  bull: [
    '{name} rested long enough. I see {target}.',
    'Higher lows three days in a row. My ruler says {target}.',
    'Everybody hates {name} this week. That is my whole analysis.',
    'Bought a little. {target} by the end, or I clean the fridge.',
  ],
  bear: [
    '{name} ran ahead of its own shoes. {target} first.',
    'Too many rockets in the chat. I wait at {target}.',
    'The chart looks like my stairs. I know where they lead: {target}.',
    'Good company, tired price. {target}, then we talk.',
  ],
};
