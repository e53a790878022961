/*
 * Puts the name of a placed work, its creator and a button to the market on the card of its plot.
 * Tiles without a work or a design are left alone, as are works that `placedWork` can't supply
 * yet.
 */
import type { PlotTile } from '../../../../records/city.ts';
import { isWork } from '../../../../records/creations/on-maps.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { actionRow } from '../../land/card-actions.ts';
import { showWorkAlone } from '../state.ts';
import { placedWork } from './works.ts';

export function showWork(card: HTMLElement, { item, design }: PlotTile) {
  const work = isWork(item) && design && placedWork(design)?.work;
  const title = card.querySelector<HTMLElement>('header b');
  if (!work || !title) return;
  title.textContent = work.name;
  // The name is a player's own text, so the browser must not translate it.
  title.translate = false;
  title.closest('header')?.after(el('p', null, `Made by @${work.creator}`));
  v3Btn(actionRow(card, 'building'), '🛍️ See it in the market', () => showWorkAlone(work.id), 'ghost');
}
