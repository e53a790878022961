import { $, el } from '../../../shared/elements.ts';

/** An entered command, good news, bad news, a hint, a heading. */
type Style = 'cmd' | 'ok' | 'bad' | 'dim' | 'hd';

/** Prints a line, and returns it for whatever else belongs there. */
export function tl(text: string, style?: Style) {
  const line = el('p', style ? `tl ${style}` : 'tl', text);
  // What the player has typed stays as it is.
  line.translate = style !== 'cmd';
  const output = $('tout');
  output?.append(line);
  output?.scrollTo(0, output.scrollHeight);
  return line;
}

/** A picture makes its line taller once it has come. */
export function addPicture(line: HTMLElement, address: string, alt: string) {
  const picture = el('img');
  picture.onload = () => $('tout')?.scrollTo(0, $('tout')?.scrollHeight ?? 0);
  Object.assign(picture, { src: address, alt });
  line.append(picture);
}
