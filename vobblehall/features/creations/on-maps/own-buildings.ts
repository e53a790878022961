/*
 * Adds a box to the building catalogue that tells players how to get buildings of their own and
 * opens their creations. Without a player (`me`), nothing is added.
 */
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { catalog } from '../../building/catalogue.ts';
import { openCentre } from '../state.ts';

export function install() {
  catalog.after('own buildings', (body, me) => {
    if (!me) return;
    const box = v3Box(body, '🧊 Buildings of your own');
    const text =
      'Make one in the 3D Render Studio, or draw a house. Once it is onchain, it stands on 2×2 or 3×3 of your plots for free.';
    box.append(el('small', null, text));
    v3Btn(box, 'My creations', () => openCentre('mine'), 'ghost');
  });
}
