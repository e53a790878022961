/*
 * Builds a hat on a wooden stand. Words in the wish choose the shape first, and vary only decides
 * when no row matches, so a cap has to be asked for by name.
 */
import { vxC } from '../description.ts';
import type { Builder } from '../entry.ts';
import { BLACK } from '../tones.ts';
import { vxHas } from '../words.ts';

const OWN = { 'top hat': '#2a2d35', straw: '#e8c06a', wizard: '#5b3fb8', cap: '#e84142' };

/**
 * The first matching row wins, so "cowboy cap" gives a cap. A row without a colour falls back to
 * OWN.
 */
const NAMED: [names: string[], shape: keyof typeof OWN, colour?: string, ribbon?: string][] = [
  [['cap', 'pet'], 'cap'],
  [['hard', 'helmet', 'construction', 'bouwhelm'], 'cap', '#ffc21f'],
  [['witch', 'heks'], 'wizard', '#2a2d35'],
  [['santa', 'christmas', 'kerst'], 'wizard', '#e84142', '#ffffff'],
  [['chef', 'cook', 'kok'], 'top hat', '#ffffff', '#e4e7ec'],
  [['cowboy', 'sun', 'farmer', 'sheriff'], 'straw'],
];

export const hat: Builder = (kit, wish) => {
  const { pi, cyl, cone, sph, box, vary } = kit;
  const shape = vary('top hat', 'straw', 'wizard');
  const [, kind, own, ribbon] = NAMED.find(([names]) => vxHas(wish.t, names) >= 0) ?? [[], shape];
  const colour = vxC(wish, 0, own ?? OWN[kind]);
  // A hat in exactly BLACK gets a red band by default, even if its row has a ribbon.
  const [felt, band] = [
    pi(colour),
    pi(wish.parts.bow ?? vxC(wish, 1, colour === BLACK ? '#e84142' : (ribbon ?? '#ffc21f'))),
  ];
  cyl(10, 10, 0, 1, 4, pi('#8b5a2b', 'wood'));
  cyl(10, 10, 1, 5, 1, pi('#8b5a2b', 'wood'));
  if (kind === 'cap') {
    sph(10, 9, 6, 7, felt, 7, 7.5);
    // Clearing the lower half of the ball also takes the stand, which is why the stand is drawn
    // again below.
    box(3, 2, 0, 17, 16, 6, 0);
    box(4, 14, 6, 16, 20, 7, band);
    sph(10, 9, 13.6, 1.2, band);
    cyl(10, 10, 0, 1, 4, pi('#8b5a2b', 'wood'));
    cyl(10, 10, 1, 6, 1, pi('#8b5a2b', 'wood'));
    return;
  }
  // A row with a ribbon also gets a narrow brim, 7 instead of 9.6.
  cyl(10, 10, 5, 6.4, ribbon ? 7 : 9.6, felt);
  if (kind === 'wizard') cone(10, 10, 6, 18, 6, felt, 0.8);
  else cyl(10, 10, 6, kind === 'straw' ? 12 : 18, 6, felt);
  cyl(10, 10, 6, 9, 6.6, band);
};
