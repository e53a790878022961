import { vxNew } from '../../../../records/creations/voxels.ts';
import { newHistory, remember, undone } from '../kit/history.ts';
import { built, fromWork, isEmpty, type Making, modeOf, turnedInto } from './work.ts';

const MOST_STEPS = 40;

/** What is being made from the first wish on, with the way back. `changed` is told whether there is anything to keep. */
export function sessionFrom(begun: Making, changed: (isWorthKeeping: boolean) => void) {
  const history = newHistory<Making>(MOST_STEPS);
  let now = begun;
  let version = 0;
  /** The wish that stands there. */
  let wished = begun.desc;
  /** What it was last as an object, and as a building. */
  const left = new Map<string, Making>();

  function show(next: Making) {
    const isWorthKeeping = !isEmpty(now) || !isEmpty(next);
    now = next;
    changed(isWorthKeeping);
  }

  /** Goes on with something else, which can be taken back. */
  function change(next: Making, before = now) {
    remember(history, before);
    show(next);
  }

  return {
    get now() {
      return now;
    },
    /** Follows what a stroke does; its end is one change. */
    follow(next: Making) {
      now = next;
    },
    show,
    change,
    /** Takes another kind or size. Whoever only looks what it would be as a building finds the object again. */
    turn(to: Partial<Pick<Making, 'cat' | 'fp'>>) {
      const next = { ...now, ...to };
      left.set(modeOf(now), now);
      const before = left.get(modeOf(next));
      const isKnown = before && before !== now && before.desc === now.desc && !isEmpty(before);
      const { model, fp, isByHand } = isKnown ? before : turnedInto(now, to);
      change({ ...next, model, fp, isByHand });
    },
    canUndo: () => history.past.length > 0,
    undo() {
      if (!history.past.length) return;
      // The wish stays as it is: it may have been changed since.
      show({ ...undone(history, now), desc: now.desc });
    },
    isBuilt: () => !isEmpty(now) && Boolean(wished.trim()) && now.desc === wished,
    /** Builds the wish, or another version of it, and tells what became of it. */
    build(isAnother: boolean) {
      version = isAnother ? version + 1 : 0;
      wished = now.desc;
      const { result, making } = built(now, version);
      change(making);
      return result;
    },
    clear() {
      const { X, Y, Z } = now.model;
      change({ ...now, model: vxNew(X, Y, Z), isByHand: true });
    },
    /** Goes on with what was left unsaved. */
    restore(left: Record<string, unknown>) {
      now = fromWork(left);
      wished = now.desc;
    },
  };
}
export type Session = ReturnType<typeof sessionFrom>;
