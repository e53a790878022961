import { part, whyMissing } from '../core/parts.ts';
import { zezoPanel } from '../map/showing.ts';
import { el } from '../shared/elements.ts';
import { v3Btn } from './kit.ts';

/** A screen that comes when it is first opened: a file that exports it as `screen`. */
export function whenOpened<More extends unknown[]>(
  load: () => Promise<{ screen(body: HTMLElement, ...more: More): void; install?(): void }>,
) {
  const file = part(load);
  let missing: ReturnType<typeof whyMissing> | undefined;
  return (body: HTMLElement, ...more: More) => {
    if (file.here) return file.here.screen(body, ...more);
    const showAgain = () => body.isConnected && zezoPanel();
    file.bring().then(showAgain, (failure) => {
      const before = missing?.text;
      missing = whyMissing(failure);
      if (missing.text !== before) showAgain();
    });
    if (!missing) return body.append(waiting());
    const { text, way = { text: 'Try again', press: again } } = missing;
    body.append(el('p', 'cnone', text));
    v3Btn(body, way.text, way.press, 'ghost');
  };

  function again() {
    missing = undefined;
    zezoPanel();
  }
}

function waiting() {
  const place = el('div', 'ccoming');
  place.append(el('div', 'cwait'), el('div', 'cwait'), el('div', 'cwait'));
  return place;
}
