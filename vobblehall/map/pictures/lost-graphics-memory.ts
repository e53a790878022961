import { DAY, MINUTE } from '../../../records/time.ts';
import { isWritten } from '../../shared/dialog.ts';
import { $ } from '../../shared/elements.ts';
import { whenAtRest } from '../../shared/uninvited.ts';

/** Passed on to the reloaded page by the history state, which works even if storage is blocked. */
interface Loss {
  at: number;
  /** The page before had been reloaded for the same reason, shortly before. */
  isRepeated: boolean;
}

const SOON = 10 * MINUTE;

/**
 * Phones free the graphics memory of pages in the background, which erases all canvases. The page then reloads. If that
 * happens repeatedly, it keeps canvases in main memory, which is slower but safe.
 */
export function install() {
  const { at = 0, isRepeated }: Partial<Loss> = history.state?.loss ?? {};
  const isWithin = (span: number) => Date.now() - at < span;
  if (isRepeated && isWithin(DAY)) keepInMainMemory();
  else $('ccv')?.addEventListener('contextrestored', () => reloadPage(isWithin(SOON)));
}

function reloadPage(isRepeated: boolean) {
  whenAtRest(() => {
    // Only text counts: forms in other tabs contain numbers from the start.
    if (isWritten(document.body, false)) {
      setTimeout(reloadPage, 1000, isRepeated);
      return;
    }
    const loss: Loss = { at: Date.now(), isRepeated };
    // If this throws, the page isn't reloaded: without a count, it might reload forever.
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
    const options = kind === '2d' ? { ...settings, willReadFrequently: true } : settings;
    return Reflect.apply(getContext, this, [kind, options]);
  } as typeof getContext;
}
