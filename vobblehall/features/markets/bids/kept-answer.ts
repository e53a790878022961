import { rpc } from '../../../core/backend.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { sayFailed } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

const FRESH = 10_000;

/**
 * What the server answers for a screen. It stays while it is read again, which the open screen does by itself, as others
 * bid meanwhile.
 */
export function keptAnswer<Answer>(
  screen: string,
  procedure: string,
  { args = {}, wait = 'Loading…' }: { args?: object; wait?: string } = {},
) {
  let answer: Answer | undefined;
  let failure = '';
  let at = 0;
  let latest = 0;

  async function read() {
    at = Date.now();
    const asked = ++latest;
    const before = JSON.stringify([answer, failure]);
    try {
      const fresh = await rpc<Answer>(procedure, args);
      // An older answer may come last.
      if (asked !== latest) return;
      answer = fresh;
      failure = '';
    } catch (error) {
      if (asked !== latest) return;
      failure = cErr(error);
    }
    if (JSON.stringify([answer, failure]) !== before) refreshScreen(screen);
  }

  /** Something has changed, so the screen is read anew. */
  function changed() {
    at = 0;
    refreshScreen(screen);
  }

  return {
    changed,
    forget() {
      latest++;
      answer = undefined;
      failure = '';
      at = 0;
    },
    /** Fills the screen with what is known, or says why nothing is. */
    show(body: HTMLElement, fill: (known: Answer) => void) {
      if (answer) fill(answer);
      else if (failure) sayFailed(body, failure, changed);
      else body.append(el('p', 'cnone', wait));
      everySecond(body, () => {
        if (Date.now() - at > FRESH && !document.hidden) void read();
      });
    },
  };
}
