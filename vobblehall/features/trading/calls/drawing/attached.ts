/*
 * Holds the drawing that waits for the player's next call, shows its state on the page and uploads
 * it. The drawing remembers its asset: choosing another one keeps it, but `hasDrawing` is false
 * until its own asset is chosen again. `attach` and `drop` refresh the line themselves, while a
 * change of asset needs a call of `drawnUi`.
 */
import { lab } from '../../../../core/page/prices.ts';
import { hdr } from '../../../../core/token.ts';
import { SB } from '../../../../shared/address.ts';
import { rid } from '../../../../shared/device.ts';
import { $, el } from '../../../../shared/elements.ts';
import { fetchWithTimeout } from '../../../../shared/fetch-with-timeout.ts';
import { chosenCall } from '../choice.ts';

/** Belongs to the next call for its asset. */
let attached: { picture: Blob; sym: string } | undefined;

export function attach(picture: Blob, sym: string) {
  attached = { picture, sym };
  drawnUi();
}

export function hasDrawing() {
  // With nothing attached, undefined is compared with a symbol, which gives false.
  return attached?.sym === chosenCall.sym;
}

export function drop() {
  attached = undefined;
  drawnUi();
}

export function drawnUi() {
  const line = $('bsdrawn');
  if (!line) return;
  // Emptying the line first also removes the old text after `drop`.
  line.replaceChildren();
  if (!attached) return;
  const text = hasDrawing() ? 'Chart attached ✓ ' : `Your drawing waits for a call on ${lab(attached.sym)}. `;
  const remove = el('button', 'bslink', 'remove');
  remove.type = 'button';
  remove.onclick = drop;
  line.append(text, remove);
}

/** Uploads the drawing, and returns its path. */
export async function drUpload() {
  if (!attached) return null;
  const path = `calls/${rid()}.jpg`;
  const answer = await fetchWithTimeout(`${SB}/storage/v1/object/charts/${path}`, {
    method: 'POST',
    headers: await hdr({ 'Content-Type': 'image/jpeg', 'x-upsert': 'false' }),
    body: attached.picture,
  });
  // A refused upload throws, and the drawing stays attached. It also stays after a success, until
  // `drop` is called.
  if (!answer.ok) throw new Error(`upload ${answer.status}`);
  return path;
}
