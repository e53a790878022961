import { askChoice } from '../../shared/ask.ts';

/**
 * What players change on several devices: a small city, or a home. Each thing in it is a list that begins with its name,
 * which has two parts, such as the tile of a building.
 */
type Thing = readonly [unknown, unknown, ...unknown[]];

/** What a thing was and what it is now; null where there is none. */
export interface Change<T extends Thing> {
  was: T | null;
  now: T | null;
}

function byName<T extends Thing>(things: readonly T[]) {
  return new Map(things.map((thing) => [nameOf(thing), thing]));
}

function nameOf([first, second]: Thing) {
  return `${first},${second}`;
}

function nameIn({ was, now }: Change<Thing>) {
  const thing = was ?? now;
  return thing ? nameOf(thing) : '';
}

export function changesBetween<T extends Thing>(before: readonly T[], after: readonly T[]): Change<T>[] {
  const [then, since] = [byName(before), byName(after)];
  return [...new Set([...then.keys(), ...since.keys()])].flatMap((name) => {
    const [was = null, now = null] = [then.get(name), since.get(name)];
    return String(was) === String(now) ? [] : [{ was, now }];
  });
}

/** Tells of a thing whether they change it. */
export function changedBy(changes: readonly Change<Thing>[]) {
  const changed = new Set(changes.map(nameIn));
  return (thing: Thing) => changed.has(nameOf(thing));
}

/** All things with these changes, whatever else has changed meanwhile. */
export function withChanges<T extends Thing>(things: readonly T[], changes: readonly Change<T>[]): T[] {
  const isChanged = changedBy(changes);
  return [
    ...things.filter((thing) => !isChanged(thing)),
    ...changes.flatMap(({ now }) => (now ? [now] : [])),
  ];
}

/** Only the changes of what is still as it was. */
export function stillOpen<T extends Thing>(things: readonly T[], changes: readonly Change<T>[]) {
  const stateOf = statesOf(things);
  return changes.filter((change) => stateOf(change) === String(change.was));
}

/** Only the changes of what somebody has changed in another way since. */
export function disputed<T extends Thing>(things: readonly T[], changes: readonly Change<T>[]) {
  const stateOf = statesOf(things);
  return changes.filter(({ was, now }) => ![was, now].map(String).includes(stateOf({ was, now })));
}

function statesOf<T extends Thing>(things: readonly T[]) {
  const known = byName(things);
  return (change: Change<T>) => String(known.get(nameIn(change)) ?? null);
}

/** The changes that bring everything back. */
export function back<T extends Thing>(changes: readonly Change<T>[]): Change<T>[] {
  return changes.map(({ was, now }) => ({ was: now, now: was }));
}

/**
 * Where two devices have changed the same, their player chooses; null when they close the question. `words` are what they
 * have written on each, and `no` is empty where it can't wait.
 */
export function askWhich(title: string, words = { here: '', there: '' }, no = 'Leave it as it is') {
  return askChoice({ title, text: 'Which one do you want to keep?', no }, [
    { value: 'here', title: 'What I made on this device', words: words.here },
    { value: 'there', title: 'What I saved on the other one', words: words.there },
  ]);
}
