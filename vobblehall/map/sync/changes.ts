import { askChoice } from '../../shared/ask.ts';

/** Part of a small city or a home that players edit. Its first two values are its name, such as its plot. */
type EditedItem = readonly [unknown, unknown, ...unknown[]];

/** A thing before and after a change. Null if there was none. */
export interface Change<T extends EditedItem> {
  was: T | null;
  now: T | null;
}

function byName<T extends EditedItem>(items: readonly T[]) {
  return new Map(items.map((item) => [nameOf(item), item]));
}

function nameOf([first, second]: EditedItem) {
  return `${first},${second}`;
}

function nameIn({ was, now }: Change<EditedItem>) {
  const item = was ?? now;
  return item ? nameOf(item) : '';
}

export function changesBetween<T extends EditedItem>(before: readonly T[], after: readonly T[]): Change<T>[] {
  const [previous, since] = [byName(before), byName(after)];
  return [...new Set([...previous.keys(), ...since.keys()])].flatMap((name) => {
    const [was = null, now = null] = [previous.get(name), since.get(name)];
    return String(was) === String(now) ? [] : [{ was, now }];
  });
}

/** Returns a function that tells whether a thing is changed. */
export function changedBy(changes: readonly Change<EditedItem>[]) {
  const changed = new Set(changes.map(nameIn));
  return (item: EditedItem) => changed.has(nameOf(item));
}

/** Applies changes to things that may have been changed otherwise since. */
export function withChanges<T extends EditedItem>(items: readonly T[], changes: readonly Change<T>[]): T[] {
  const isChanged = changedBy(changes);
  return [...items.filter((item) => !isChanged(item)), ...changes.flatMap(({ now }) => (now ? [now] : []))];
}

/** Changes of things that are still in their old state. */
export function unchangedSince<T extends EditedItem>(items: readonly T[], changes: readonly Change<T>[]) {
  const stateOf = statesOf(items);
  return changes.filter((change) => stateOf(change) === String(change.was));
}

/** Changes of things that another device has changed differently. */
export function findConflicts<T extends EditedItem>(items: readonly T[], changes: readonly Change<T>[]) {
  const stateOf = statesOf(items);
  return changes.filter(({ was, now }) => ![was, now].map(String).includes(stateOf({ was, now })));
}

function statesOf<T extends EditedItem>(items: readonly T[]) {
  const states = byName(items);
  return (change: Change<T>) => String(states.get(nameIn(change)) ?? null);
}

export function back<T extends EditedItem>(changes: readonly Change<T>[]): Change<T>[] {
  return changes.map(({ was, now }) => ({ was: now, now: was }));
}

/** Asks which version to keep. `words` are the texts in each, and `no` is empty if the player has to choose. */
export function askWhich(title: string, words = { here: '', there: '' }, no = 'Leave it as it is') {
  return askChoice({ title, text: 'Which one do you want to keep?', no }, [
    { value: 'here', title: 'What I made on this device', words: words.here },
    { value: 'there', title: 'What I saved on the other one', words: words.there },
  ]);
}
