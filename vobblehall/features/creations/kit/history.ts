/** Steps to undo and redo. States are never modified, only replaced. */
export interface History<State> {
  past: State[];
  future: State[];
  /** The maximum number of steps. */
  most: number;
}

export function newHistory<State>(most: number): History<State> {
  return { past: [], future: [], most };
}

/** Adds the state before a change. */
export function addUndoStep<State>(history: History<State>, before: State) {
  history.past.push(before);
  if (history.past.length > history.most) history.past.shift();
  history.future = [];
}

/** Returns the previous state, or the current one if there is none. */
export function undone<State>({ past, future }: History<State>, now: State) {
  const before = past.pop();
  if (before === undefined) return now;
  future.push(now);
  return before;
}

export function redone<State>({ past, future }: History<State>, now: State) {
  const after = future.pop();
  if (after === undefined) return now;
  past.push(now);
  return after;
}
