import { v3Btn } from '../../../panel/kit.ts';
import { showDialog } from '../../../shared/dialog.ts';
import { $, el } from '../../../shared/elements.ts';
import { fileOf, postAddress, save } from '../../../shared/sharing.ts';
import { type Pen, paint } from './picture.ts';

interface Card {
  title: string;
  draw(pen: Pen): void;
  /** The file name, and the text of the post. */
  file: string;
  post: string;
}

export function showCard({ title, draw, file, post }: Card) {
  $('cardmodal')?.remove();
  const dialog = el('dialog');
  dialog.id = 'cardmodal';
  dialog.ariaLabel = title;
  const close = el('button', 'btn sm ghost', '✕');
  close.id = 'cardclose';
  close.ariaLabel = 'Close';
  close.onclick = () => dialog.close();
  const canvas = el('canvas');
  canvas.id = 'cardcv';
  canvas.role = 'img';
  canvas.ariaLabel = title;
  const buttons = el('div', 'crow');
  const download = v3Btn(buttons, 'Download', async () => {
    const picture = await fileOf(canvas, file);
    if (picture) save(picture);
  });
  download.id = 'carddl';
  const toX = el('a', 'btn ghost', 'Post on X');
  toX.id = 'cardx';
  Object.assign(toX, { href: postAddress(post), target: '_blank', rel: 'noopener' });
  buttons.append(toX);
  const head = el('header');
  head.append(el('h3', null, title), close);
  dialog.append(
    head,
    canvas,
    buttons,
    el('small', null, 'Download the card first, then add it to your post.'),
  );
  showDialog(dialog);
  return paint(draw, canvas);
}
