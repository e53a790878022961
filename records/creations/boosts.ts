/** Extras for creators, paid in $KORL: more works on chain in a week, or a day in the Spotlight. */
export interface MakersBoost {
  code: 'mint_render' | 'mint_house' | 'feature';
  icon: string;
  name: string;
  blurb: string;
}
