import { toast, type Way } from '../core/message.ts';
import { CERR } from '../map/sync/action-errors.ts';

interface WayOn {
  way?: Way | undefined;
  /** What is said in place of the refusal, where the page knows more. */
  said?: string | undefined;
}

/** Where players get what a refusal asks for, by its code. Features add theirs in `install()`. */
export const waysOn: Record<string, () => WayOn | undefined> = Object.create(null);

/** Whoever is refused something finds the way to what is missing beside the message. */
export function install() {
  toast.wrap('ways on', (say) => (text, isWritten, way) => {
    const code = way ? undefined : Object.keys(waysOn).find((each) => CERR[each] === text);
    const found = code ? waysOn[code]?.() : undefined;
    say(found?.said ?? text, isWritten, found?.way ?? way);
  });
}
