import { $, el } from '../../../shared/elements.ts';

/** A command, a success, a failure, a hint, or a heading. */
type Style = 'cmd' | 'ok' | 'bad' | 'dim' | 'hd';

/** Prints a line, and returns it so that callers can add to it. */
export function tl(text: string, style?: Style) {
  const line = el('p', style ? `tl ${style}` : 'tl', text);
  // The player's own input is never translated.
  line.translate = style !== 'cmd';
  const output = $('tout');
  output?.append(line);
  output?.scrollTo(0, output.scrollHeight);
  return line;
}

/** Scrolls down again once the picture is loaded, as that makes the line taller. */
export function addPicture(line: HTMLElement, address: string, alt: string) {
  const picture = el('img');
  picture.onload = () => $('tout')?.scrollTo(0, $('tout')?.scrollHeight ?? 0);
  Object.assign(picture, { src: address, alt });
  line.append(picture);
}
