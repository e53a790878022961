import type { CreationRecord } from '../../../../records/creations/creation.ts';
import { whenCalled } from '../../../core/parts.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { limitOn } from '../market/buying.ts';
import { crShare } from '../market/sharing.ts';
import { crCatName, makerOf } from './names.ts';
import { imageOf } from './picture.ts';

export interface CardAction {
  text: string;
  press(button: HTMLButtonElement): unknown;
  isQuiet?: boolean;
  /** Disables the button. The card shows the reason. */
  rests?: boolean;
  title?: string;
  /** Puts the button on the picture. */
  isSign?: boolean;
}

export function crCard(work: CreationRecord, actions: CardAction[]) {
  const card = el('article', work.featured ? 'work featured' : 'work');
  const name = el('b', null, work.name);
  name.translate = false;
  const picture = pictureOf(work);
  const signs = el('div', 'wksigns');
  for (const { text, title, press } of signsOf(work)) {
    const sign = v3Btn(signs, text, press, 'ghost');
    Object.assign(sign, { title, ariaLabel: title });
  }
  picture.append(signs);
  card.append(picture, name, el('small', null, linesOf(work)));
  if (work.token) card.append(priceOf(work));
  if (work.waits)
    card.append(
      el('small', 'wkwaits', 'One too many this week: only you see it. An extra slot shows it to all.'),
    );
  const row = el('div', 'crow');
  for (const { text, press, isQuiet, isSign, rests = false, title } of actions) {
    const button = v3Btn(isSign ? signs : row, text, press, isQuiet || isSign ? 'ghost' : '');
    button.disabled = rests;
    if (title) Object.assign(button, { title, ariaLabel: title });
  }
  card.append(row);
  return card;
}

const showcase = whenCalled(() => import('./showcase/window.ts'), 'crShowcase');

/** Buttons for all players. Drafts have no link to share, as only their maker can open it. */
function signsOf(work: CreationRecord) {
  const card = { text: '🪪', title: 'Showcase card to share', press: () => showcase(work) };
  const share = { text: '🔗', title: 'Share', press: () => crShare(work) };
  return work.token ? [card, share] : [card];
}

function pictureOf(work: CreationRecord) {
  const picture = el('div', 'wkpic');
  picture.append(imageOf(work));
  for (const { text, title, meant, press } of makerOf(work)?.signs ?? []) {
    const sign = v3Btn(picture, text, (button) => press(work, button), 'wkplay');
    Object.assign(sign, { title, ariaLabel: title });
    if (meant) sign.dataset.meantMark = meant;
  }
  if (work.featured) picture.append(el('em', null, '⭐ Spotlight'));
  return picture;
}

function linesOf(work: CreationRecord) {
  if (!work.token) return `${crCatName(work)} · draft`;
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
