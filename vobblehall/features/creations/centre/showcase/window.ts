/*
 * Opens a modal that shows a creation as a picture card and offers to download it, post it or copy
 * a link. The modal appears at once with a short text, which the finished card or an error line
 * replaces. makeCard prepares both the file and the element to show, and the buttons depend on
 * which of the two exist.
 */
import '../../../../../page/look/creations/showcase.css';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { toast } from '../../../../core/message.ts';
import { linkOut, v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { fileOf, gameAddress, postAddress, save } from '../../../../shared/sharing.ts';
import { crModal } from '../../kit/window.ts';
import { addressOf, crShare } from '../../market/sharing.ts';
import { stillOf } from '../picture.ts';
import { crShowcaseDraw, FACES } from './drawing.ts';

/**
 * Limits the wait for picture and fonts together, as makeCard starts one timer for both. If the
 * picture takes 3000 ms, the fonts have 1000 ms left.
 */
const TIMEOUT_MS = 4000;

export async function crShowcase(work: CreationRecord) {
  const modal = crModal('🪪 Showcase card');
  modal.ov.classList.add('showcase');
  modal.wrap.append(el('p', null, 'Making the card…'));
  const { file, card } = await makeCard(work);
  modal.wrap.replaceChildren(card ?? el('p', null, 'Could not make the card.'));
  if (!card) return;
  // An object URL keeps the file in memory until it is revoked. The card can also be a canvas,
  // which has no src and needs no cleanup.
  modal.onclose = () => 'src' in card && URL.revokeObjectURL(card.src);
  const hint = 'A collectible card of this creation. Download it and post it with your listing.';
  modal.side.append(el('p', null, hint));
  v3Btn(modal.side, '⬇️ Download PNG', () => {
    if (file) save(file);
    else toast('This picture cannot be saved here. Take a screenshot instead.');
  });
  linkOut(modal.side, '𝕏 Post it', postAddress(postOf(work), work.token ? addressOf(work) : gameAddress()));
  if (work.token) v3Btn(modal.side, '🔗 Copy link', () => crShare(work), 'ghost');
  else modal.side.append(el('small', null, 'Put it onchain, and a link shows it to everybody.'));
}

/** Returns the card as an image, which phones save with a long press. If no file can be created, returns the canvas. */
async function makeCard(work: CreationRecord) {
  const waiting = new Promise<null>((resolve) => setTimeout(resolve, TIMEOUT_MS, null));
  // Fonts start loading before the picture is awaited, so both load side by side. A font that
  // fails counts as an empty list, otherwise it would reject the whole group.
  const faces = Promise.all(FACES.map((face) => document.fonts.load(face).catch(() => [])));
  const picture = await Promise.race([stillOf(work).catch(() => null), waiting]);
  await Promise.race([faces, waiting]);
  try {
    const drawn = crShowcaseDraw(work, picture);
    const file = await fileOf(drawn, fileName(work)).catch(() => null);
    if (!file) return { file, card: drawn };
    const card = el('img');
    card.alt = work.name;
    card.translate = false;
    card.src = URL.createObjectURL(file);
    return { file, card };
  } catch {
    return { file: null, card: null };
  }
}

/** Keeps only characters that all devices allow in file names. */
function fileName({ name }: Pick<CreationRecord, 'name'>) {
  // Here \w covers only ASCII letters, digits and the underscore, so "Café #1" becomes "Caf 1
  // card.png". A name with nothing left, such as one made of emoji, gets the fallback.
  const allowed = name.replace(/[^\w -]/g, '').slice(0, 40);
  return `${allowed.trim() ? allowed : 'korl-city'} card.png`;
}

function postOf({ name, creator, price, token }: CreationRecord) {
  // A price of 0 counts as no price and leaves this part out.
  const priceText = price ? ` · ${pts(price)} $KORL` : '';
  return `"${name}" by @${creator || '?'} ${token ? 'on the Korl Zezo market' : 'in Korl Zezo'}${priceText}`;
}
