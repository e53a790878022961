import { part, whyMissing } from '../core/parts.ts';
import { zezoPanel } from '../map/showing.ts';
import { el } from '../shared/elements.ts';
import { v3Btn } from './kit.ts';

/** Loads a screen, or a part of one, when it is first shown. "soon" preloads it while the page is idle. */
export function whenOpened<More extends unknown[]>(
  load: () => Promise<{ screen(body: HTMLElement, ...more: More): void; install?(): void }>,
  when?: 'soon',
) {
  const file = part(load);
  if (when) file.preload();
  let missing: ReturnType<typeof whyMissing> | undefined;
  return (body: HTMLElement, ...more: More) => {
    if (file.loaded) return file.loaded.screen(body, ...more);
    const place = missing ? whatFailed(missing) : placeholder();
    body.append(place);
    const showAgain = () => place.isConnected && zezoPanel();
    file.load().then(showAgain, (failure) => {
      const before = missing?.text;
      missing = whyMissing(failure);
      if (missing.text !== before) showAgain();
    });
  };

  function whatFailed({ text, way = { text: 'Try again', press: tryAgain } }: ReturnType<typeof whyMissing>) {
    const place = el('div', 'cnone');
    place.append(el('p', null, text));
    v3Btn(place, way.text, way.press, 'ghost');
    return place;
  }

  function tryAgain() {
    missing = undefined;
    zezoPanel();
  }
}

export function placeholder() {
  const place = el('div', 'ccoming');
  place.append(el('div', 'cwait'), el('div', 'cwait'), el('div', 'cwait'));
  return place;
}
