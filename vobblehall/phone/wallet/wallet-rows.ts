import { el } from '../../shared/elements.ts';
import { tapFeedback } from '../feedback.ts';

interface WalletRow {
  icon: string;
  name: string;
  about: string;
  press(): void;
}

export function walletRows(body: HTMLElement, text: string, rows: WalletRow[]) {
  const list = el('div', 'cqs cawallets');
  for (const { icon, name, about, press } of rows) {
    const row = el('button', 'cq');
    row.type = 'button';
    row.append(el('span', 'qi', icon), el('b', null, name), el('small', null, about));
    row.onclick = () => {
      tapFeedback();
      press();
    };
    list.append(row);
  }
  const foot = 'KORL Zezo never sees your keys or recovery phrase.';
  body.append(el('p', null, text), list, el('small', 'casfoot', foot));
}
