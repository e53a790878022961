import { DAY, MINUTE } from '../../../records/time.ts';
import { isWritten } from '../../shared/dialog.ts';
import { $ } from '../../shared/elements.ts';
import { whenAtRest } from '../../shared/uninvited.ts';

/** What a page tells the one that takes its place, by the browser's history: that is there also where a device blocks its store. */
interface Loss {
  at: number;
  /** The page before had been opened anew for the same reason, and not long ago. */
  isRepeated: boolean;
}

const SOON = 10 * MINUTE;

/**
 * Phones take the graphics memory from pages that nobody looks at, and with it all pictures that the map is drawn from. Then
 * the page opens anew. Where this comes again and again, it keeps them in the main memory, which is slower, but lasts.
 */
export function install() {
  const { at = 0, isRepeated }: Partial<Loss> = history.state?.loss ?? {};
  const isWithin = (span: number) => Date.now() - at < span;
  if (isRepeated && isWithin(DAY)) keepInMainMemory();
  else $('ccv')?.addEventListener('contextrestored', () => openAnew(isWithin(SOON)));
}

function openAnew(isRepeated: boolean) {
  whenAtRest(() => {
    // Forms of other tabs stay in the page, and begin with a number.
    if (isWritten(document.body, false)) {
      setTimeout(openAnew, 1000, isRepeated);
      return;
    }
    const loss: Loss = { at: Date.now(), isRepeated };
    // Where this fails, the page stays: whoever can't count would go on for ever.
    history.replaceState({ ...history.state, loss }, '');
    location.reload();
  });
}

function keepInMainMemory() {
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (
    this: HTMLCanvasElement,
    kind: string,
    settings?: object,
  ) {
    const given = kind === '2d' ? { ...settings, willReadFrequently: true } : settings;
    return Reflect.apply(getContext, this, [kind, given]);
  } as typeof getContext;
}
