import type { KorlItem } from '../../../records/worlds/far-maps/korl-goods.ts';

type Words = [code: string, icon: string, name: string, about: string];

/** The coins that burning a $KORL gives instead. */
const COINS_FOR_A_KORL = 5;

function place(kind: 'bld' | 'mark', map: 'snow' | 'neon', supply: number | null = null) {
  return (korl: number, bonus_bp: number, [code, icon, name, about]: Words): KorlItem => {
    return { code, kind, map, icon, name, about, korl, value: korl * COINS_FOR_A_KORL, bonus_bp, supply };
  };
}

function good(kind: 'ride' | 'boost' | 'look', map: 'snow' | 'neon' | null = null) {
  return (korl: number, bonus_bp: number, [code, icon, name, about]: Words): KorlItem => {
    return { code, kind, map, icon, name, about, korl, value: 0, bonus_bp, supply: null };
  };
}

function look(korl: number, words: Words) {
  return good('look')(korl, 0, words);
}

const inSnow = place('bld', 'snow');
const onSlope = place('mark', 'snow', 10);
const throughSnow = good('ride', 'snow');
const inNeon = place('bld', 'neon');
const onBay = place('mark', 'neon', 10);
const onPlaza = place('mark', 'neon', 5);
const throughNeon = good('ride', 'neon');
const boost = good('boost');

/** In the order of the panels. */
export const korlGoods = [
  inSnow(12_500, 20, ['chalet', '🏠', 'Ski chalet', 'Wet boots at the door, soup on the stove.']),
  inSnow(30_000, 40, ['lodge', '🏡', 'Mountain lodge', 'Eight beds, one bathroom, no complaints.']),
  inSnow(75_000, 80, ['mhotel', '🏢', 'Mountain hotel', 'Breakfast until eleven. The mountain waits.']),
  onSlope(50_000, 60, ['skilift', '🏔️', 'Ski lift', 'Everybody goes up. You earn on the way.']),
  throughSnow(10_000, 15, ['snowmobile', '❄️', 'Snowmobile', 'Loud, cold and worth it.']),
  throughSnow(75_000, 75, ['heli', '✈️', 'Helicopter', 'Skip the lift. Wave at the queue.']),

  inNeon(12_500, 20, ['loft', '🌃', 'Neon loft', 'It never gets dark. Bring curtains.']),
  inNeon(30_000, 40, ['club', '🎉', 'Night club', 'The bass pays the rent.']),
  inNeon(75_000, 80, ['ntower', '🏙️', 'Neon tower', 'Forty floors of somebody still awake.']),
  onBay(60_000, 70, ['marina', '⛵', 'Marina', 'Yachts need a bed too.']),
  onPlaza(150_000, 150, ['arena', '🏟️', 'Arena', 'Five exist. Sold out before the show.']),
  throughNeon(50_000, 50, ['supercar', '🏎️', 'Neon supercar', 'Parked in front of everything.']),
  throughNeon(100_000, 100, ['yacht', '🛥️', 'Neon yacht', 'It glows. The fish are confused.']),

  boost(5_000, 25, ['b_bell', '🔔', 'A louder doorbell', 'Your shops notice every customer.']),
  boost(12_500, 50, ['b_coffee', '☕', 'Coffee for everybody', 'The whole empire walks a little faster.']),
  boost(25_000, 75, ['b_lights', '💡', 'Lights in every street', 'People stroll longer when they can see.']),
  boost(50_000, 125, ['b_books', '💼', 'A very good accountant', 'She found coins behind the sofa.']),
  boost(100_000, 200, ['b_bull', '🐂', 'The lucky bull', 'Nobody knows why it works.']),

  look(5_000, ['nc_neon', '🎨', 'Neon', 'Readable from space.']),
  look(5_000, ['nc_ice', '🎨', 'Ice', 'Cool, and you know it.']),
  look(5_000, ['nc_toxic', '🎨', 'Toxic', 'Do not lick the screen.']),
  look(5_000, ['nc_flame', '🎨', 'Flame', 'Warm words from a warm name.']),
  look(5_000, ['nc_violet', '🎨', 'Violet', 'Quiet, but everybody looks.']),
  look(25_000, ['nc_rainbow', '🎨', 'Rainbow', 'Could not decide. Took them all.']),
  look(5_000, ['bd_bull', '🐂', 'Bull', 'For people who look up.']),
  look(5_000, ['bd_fire', '🔥', 'Fire', 'For people who burn things.']),
  look(7_500, ['bd_rocket', '🚀', 'Rocket', 'For people who cannot wait.']),
  look(12_500, ['bd_diamond', '💎', 'Diamond', 'For people who can.']),
  look(25_000, ['bd_whale', '🐋', 'Whale', 'For people who make waves.']),
  look(50_000, ['bd_crown', '👑', 'Crown', 'For people who are not shy.']),
  look(5_000, ['tt_degen', '🏷️', 'Degen', 'You read the small print last.']),
  look(12_500, ['tt_builder', '🏷️', 'Master builder', 'You have dust on your good shoes.']),
  look(12_500, ['tt_tycoon', '🏷️', 'Tycoon', 'You count in streets.']),
  look(25_000, ['tt_whale', '🏷️', 'Whale', 'The harbour rises when you arrive.']),
  look(75_000, ['tt_legend', '🏷️', 'Zezo legend', 'They tell stories. Some are true.']),
  look(12_500, ['fireworks', '✨', 'Fireworks show', 'Light up any map, every three hours.']),
];
