import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { whenCalled } from '../../../core/parts.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { limitOn } from '../market/buying.ts';
import { crCatName, makerOf } from './names.ts';
import { imageOf } from './picture.ts';

export interface CardAction {
  text: string;
  press(button: HTMLButtonElement): unknown;
  isQuiet?: boolean;
  /** Disables the button. The card shows the reason. */
  rests?: boolean;
  title?: string;
}

export function crCard(work: CreationRecord, actions: CardAction[]) {
  const card = el('article', work.featured ? 'work featured' : 'work');
  const name = el('b', null, work.name);
  name.translate = false;
  card.append(pictureOf(work), name, el('small', null, linesOf(work)));
  if (work.token) card.append(priceOf(work));
  if (work.waits)
    card.append(
      el('small', 'wkwaits', 'One too many this week: only you see it. An extra slot shows it to all.'),
    );
  const row = el('div', 'crow');
  for (const { text, press, isQuiet, rests = false, title } of actions) {
    const button = v3Btn(row, text, press, isQuiet ? 'ghost' : '');
    button.disabled = rests;
    if (title) Object.assign(button, { title, ariaLabel: title });
  }
  card.append(row);
  return card;
}

const showcase = whenCalled(() => import('./showcase/window.ts'), 'crShowcase');

function pictureOf(work: CreationRecord) {
  const picture = el('div', 'wkpic');
  picture.append(imageOf(work));
  for (const { text, title, meant, press } of makerOf(work)?.signs ?? []) {
    const sign = v3Btn(picture, text, (button) => press(work, button), 'wkplay');
    Object.assign(sign, { title, ariaLabel: title });
    if (meant) sign.dataset.meantMark = meant;
  }
  v3Btn(picture, '🪪 Card', () => showcase(work), 'ghost wkcard').title = 'Showcase card to share';
  picture.append(work.featured ? el('em', null, '⭐ Spotlight') : el('i', null, iconOf(work)));
  if (work.kind !== 'art') picture.append(el('span', null, crCatName(work)));
  return picture;
}

function iconOf({ kind }: CreationRecord) {
  return kind === 'house' ? '🏡' : '🎨';
}

function linesOf(work: CreationRecord) {
  if (!work.token) return `${crCatName(work)} · by ${work.creator} · draft`;
  const owner = work.owned ? 'you' : work.owner;
  return [`${crCatName(work)} · by ${work.creator} · #${work.token}`, `Owner: ${owner}`].join('\n');
}

function priceOf(work: CreationRecord) {
  const { price, best_offer } = work;
  const line = el('p', 'wkprice');
  line.append(el('b', price ? null : 'none', price ? `${pts(price)} $KORL` : 'Not for sale'));
  const limit = limitOn(work);
  if (limit) line.append(el('small', null, limit));
  if (best_offer) line.append(el('small', null, `Best offer ${pts(best_offer)}`));
  return line;
}
