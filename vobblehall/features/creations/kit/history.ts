/** What somebody can take back, and bring back again. States are never changed, only replaced. */
export interface History<State> {
  past: State[];
  future: State[];
  /** How many steps it remembers. */
  most: number;
}

export function newHistory<State>(most: number): History<State> {
  return { past: [], future: [], most };
}

/** Remembers what was before a change. */
export function remember<State>(history: History<State>, before: State) {
  history.past.push(before);
  if (history.past.length > history.most) history.past.shift();
  history.future = [];
}

/** What was before; without an earlier step, what is. */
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
