/** What to do where a work can't stand. */
export const REFUSALS = {
  not_owner: 'You do not own that onchain (check your linked wallet).',
  biz_limit:
    'You already run 2 businesses in buildings from the Builder Centre. Place this one without its shop, or take one of them down first.',
  cr_place: 'Only houses and buildings can stand on a map.',
  cr_size: 'This building was made for another size. Pick the square that fits it.',
};
