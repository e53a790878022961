import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { folded } from '../../../panel/folded.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { CR, CRW } from '../state.ts';
import { crCard } from './card.ts';
import { heading } from './heading.ts';
import { firstActions, moreActions } from './owners-actions.ts';

export function ownedWorks(body: HTMLElement) {
  const { wallet, owned = [] } = CR.mine ?? {};
  body.append(heading('Owned onchain', 'In your linked wallet'));
  if (!wallet) return askForWallet(body);
  if (!owned.length) return body.append(el('p', 'cnone', 'Nothing onchain yet.'));
  const cards = el('div', 'works');
  cards.append(...owned.map(ownedCard));
  body.append(cards);
}

function askForWallet(body: HTMLElement) {
  body.append(el('p', 'cnone', '⚠️ Link a wallet (Holder perks) so the game knows which creations you own.'));
  v3Btn(body, 'Link a wallet', () => {
    CRW.close?.();
    showScreen('holder');
  });
}

function ownedCard(work: CreationRecord) {
  const card = crCard(work, firstActions(work));
  const more = moreActions(work);
  if (more.length)
    folded(card, `work ${work.id}`, 'More', (part) => {
      const row = el('div', 'crow');
      for (const { text, press } of more) v3Btn(row, text, press, 'ghost');
      part.append(row);
    });
  return card;
}
