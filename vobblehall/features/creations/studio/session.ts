import { vxNew } from '../../../../records/creations/voxels.ts';
import { addUndoStep, newHistory, undone } from '../kit/history.ts';
import { built, convertedTo, isEmpty, type ModelWork, modeOf, parseWork } from './work.ts';

const MAX_UNDO_STEPS = 40;

/** A model in progress, with its undo steps. Calls `changed` with whether there is anything to store. */
export function sessionFrom(begun: ModelWork, changed: (isWorthKeeping: boolean) => void) {
  const history = newHistory<ModelWork>(MAX_UNDO_STEPS);
  let now = begun;
  let version = 0;
  /** The wish from which the current model was built. */
  let wished = begun.desc;
  /** The last version as an object, and as a building. */
  const left = new Map<string, ModelWork>();

  function show(next: ModelWork) {
    const isWorthKeeping = !isEmpty(now) || !isEmpty(next);
    now = next;
    changed(isWorthKeeping);
  }

  /** Replaces the model. This can be undone. */
  function change(next: ModelWork, before = now) {
    addUndoStep(history, before);
    show(next);
  }

  return {
    get now() {
      return now;
    },
    /** Updates the model during a stroke. The end of the stroke adds a single undo step. */
    follow(next: ModelWork) {
      now = next;
    },
    show,
    change,
    /** Changes the kind or the size. Players who only try out a building get their object back. */
    turn(to: Partial<Pick<ModelWork, 'cat' | 'fp'>>) {
      const next = { ...now, ...to };
      left.set(modeOf(now), now);
      const before = left.get(modeOf(next));
      const isKnown = before && before !== now && before.desc === now.desc && !isEmpty(before);
      const { model, fp, isByHand } = isKnown ? before : convertedTo(now, to);
      change({ ...next, model, fp, isByHand });
    },
    canUndo: () => history.past.length > 0,
    undo() {
      if (!history.past.length) return;
      // Keeps the wish and the name, which may have been edited since.
      const { desc, name } = now;
      show({ ...undone(history, now), desc, name });
    },
    isBuilt: () => !isEmpty(now) && Boolean(wished.trim()) && now.desc === wished,
    /** Builds the wish, or another version of it. Returns which parts of it could be built. */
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
    restore(left: Record<string, unknown>) {
      now = { ...parseWork(left), name: String(left.name ?? '') };
      wished = now.desc;
    },
  };
}
export type Session = ReturnType<typeof sessionFrom>;
