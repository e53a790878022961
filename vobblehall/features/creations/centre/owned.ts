import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { CR, CRW } from '../state.ts';
import { crCard } from './card.ts';
import { heading } from './heading.ts';
import { ownersActions } from './owners-actions.ts';

export function ownedWorks(body: HTMLElement) {
  const { wallet, owned = [] } = CR.mine ?? {};
  body.append(heading('Owned onchain', 'In your linked wallet'));
  if (!wallet) return askForWallet(body);
  if (!owned.length) return body.append(el('p', 'cnone', 'Nothing onchain yet.'));
  const cards = el('div', 'works');
  cards.append(...owned.map((work) => crCard(work, ownersActions(work))));
  body.append(cards);
}

function askForWallet(body: HTMLElement) {
  body.append(el('p', 'cnone', '⚠️ Link a wallet (Holder perks) so the game knows which creations you own.'));
  v3Btn(body, 'Link a wallet', () => {
    CRW.close?.();
    showScreen('holder');
  });
}
