import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { CR, CRW } from '../state.ts';
import { crCard } from './card.ts';
import { heading } from './heading.ts';
import { ownersActions } from './owners-actions.ts';

export function ownedWorks(body: HTMLElement) {
  const { owned = [] } = CR.mine ?? {};
  body.append(heading('Owned onchain', 'In your linked wallet'));
  if (!owned.length) return body.append(el('p', 'cnone', 'Nothing onchain yet.'));
  const cards = el('div', 'works');
  cards.append(...owned.map((work) => crCard(work, ownersActions(work))));
  body.append(cards);
}

/** Tells players without a linked wallet why they should link one. */
export function askForWallet(body: HTMLElement) {
  const row = el('div', 'cbox wkleft');
  const text = '⚠️ Link a wallet (Holder perks) so the game knows which creations you own.';
  const words = el('div');
  words.append(el('span', null, text));
  row.append(words);
  const link = () => {
    CRW.close?.();
    showScreen('holder');
  };
  v3Btn(row, 'Link a wallet', link, 'ghost');
  body.append(row);
}
