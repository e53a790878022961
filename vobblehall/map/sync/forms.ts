import type { Answer, ArgumentsFor, Name } from '../../core/procedures.ts';
import { zezoAct } from './actions.ts';
import { askWhich, back, changesBetween, findConflicts, withChanges } from './changes.ts';
import { refuse } from './refusing.ts';

/** A record in a form: the original, and the player's version. */
export interface Form<T> {
  before: T;
  here: T;
}

/** Treats each field separately, so that two devices can change different ones. */
function fieldsIn(record: object) {
  return Object.entries(record).map(
    ([name, value]) => ['field', name, JSON.stringify(value, inOrder)] as const,
  );
}

/** Sorts keys, as the server returns them in another order. */
function inOrder(_name: string, value: unknown) {
  const isRecord = value && typeof value === 'object' && !Array.isArray(value);
  return isRecord
    ? Object.fromEntries(Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1)))
    : value;
}

function recordOf<T extends object>(fields: ReturnType<typeof fieldsIn>) {
  return Object.fromEntries(fields.map(([, name, value]) => [name, JSON.parse(value)])) as T;
}

/** Forms that are being saved. What a screen loads meanwhile may be older. */
const underWay = new WeakMap<object, Promise<unknown>>();
/** Copies of forms that wait for the last save, as what is typed since may be incomplete. */
const waiting = new WeakMap<object, Set<Form<object>>>();

/**
 * Updates a form with the current record, which another device may have saved, or creates one. Keeps the player's
 * changes, and remembers which of them would overwrite others.
 */
export function mergeForm<T extends object>(form: Form<T> | null | undefined, saved: T): Form<T> {
  if (form && underWay.has(form)) return form;
  const { before, here } = form ?? { before: saved, here: saved };
  const changes = changesBetween(fieldsIn(before), fieldsIn(here));
  const now = fieldsIn(saved);
  // Keeps the object, as a save may be using it.
  return Object.assign(form ?? {}, {
    before: recordOf<T>(withChanges(now, back(findConflicts(now, changes)))),
    here: recordOf<T>(withChanges(now, changes)),
  });
}

/** Updates a form after it was saved. What the player has written since is a new change. */
function rebaseForm<T extends object>(form: Form<T>, saved: T, pressed: ReturnType<typeof fieldsIn>) {
  const since = changesBetween(pressed, fieldsIn(form.here));
  const merged = withChanges(fieldsIn(saved), since);
  form.before = saved;
  // The fields on the screen still write into the same record.
  for (const { now } of changesBetween(fieldsIn(form.here), merged))
    if (now) Object.assign(form.here, recordOf([now]));
}

/**
 * The last change of each field that was sent, by record and field. If the answer is lost, it mustn't count as another
 * device's.
 */
const sentChanges = new Map<string, string>();

/**
 * The record to save. If another device has changed the same fields, asks the player, and returns null if they don't
 * choose. `words` are the fields that tell both versions apart. `recordId` differs for each record with such fields.
 */
export async function toSave<T extends object>(
  form: Form<T>,
  saved: T,
  words: readonly (keyof T)[] = [],
  recordId = '',
) {
  const merged = await choose(form, saved, words, recordId);
  for (const { was, now } of merged ? changesBetween(fieldsIn(saved), fieldsIn(merged)) : [])
    if (now) sentChanges.set(`${recordId} ${now[1]}`, lettersOf([was, now]));
  return merged;
}

/** The server removes blanks and empty lines, and writes tickers in capitals. That is no change. */
function lettersOf(values: unknown) {
  return String(values)
    .replace(/\s|\\n/g, '')
    .toUpperCase();
}

async function choose<T extends object>(
  form: Form<T>,
  saved: T,
  words: readonly (keyof T)[],
  recordId: string,
) {
  const { before, here } = mergeForm({ ...form }, saved);
  const overwritten = changesBetween(fieldsIn(before), fieldsIn(saved)).filter(
    ({ was, now }) =>
      now &&
      lettersOf(was) !== lettersOf(now) &&
      sentChanges.get(`${recordId} ${now[1]}`) !== lettersOf([was, now]),
  );
  if (!overwritten.length) return here;
  const names = overwritten.map(({ now }) => now?.[1]);
  const wordsIn = (record: T) =>
    words.flatMap((name) => (names.includes(String(name)) ? record[name] || '–' : [])).join(' · ');
  const title = 'This was saved on another device or page meanwhile.';
  const choice = await askWhich(title, { here: wordsIn(here), there: wordsIn(saved) });
  if (!choice) return null;
  return choice === 'here' ? here : recordOf<T>(withChanges(fieldsIn(here), overwritten));
}

interface Saving<T, N extends Name> {
  form: Form<T>;
  /** Tells apart the records that the same procedure saves. */
  id?: number | string;
  /** Fields that the button itself changes. */
  change?: Partial<T>;
  /** Only saves `change`. Other fields may be incomplete, and stay in the form. */
  isAlone?: boolean;
  read(): Promise<T>;
  /** The arguments to send. Undefined if something is missing, which the player is told. */
  args(record: T): ArgumentsFor<N> | undefined;
  words?: readonly (keyof T)[];
}

/** Saves a form by `zezoAct`. Doesn't overwrite fields that only another device has changed. */
export async function saveForm<T extends object, N extends Name>(
  action: N,
  saving: Saving<T, N>,
  success: (record: T, answer: Answer<N>) => string,
  button?: HTMLButtonElement,
) {
  const { form } = saving;
  const queued = { before: form.before, here: structuredClone(form.here) };
  const others = waiting.get(form) ?? new Set();
  waiting.set(form, others.add(queued));
  const run = () => {
    others.delete(queued);
    const { before } = queued;
    return save(action, saving, saving.isAlone ? { before, here: before } : queued, success, button);
  };
  // A second press also saves what was written since the first one.
  const before = underWay.get(form);
  const saved = before ? before.then(run, run) : run();
  underWay.set(form, saved);
  // Another save may have started by then.
  return saved.finally(() => underWay.get(form) === saved && underWay.delete(form));
}

async function save<T extends object, N extends Name>(
  action: N,
  { form, id, change, read, args, words }: Saving<T, N>,
  { before, here }: Form<T>,
  success: (record: T, answer: Answer<N>) => string,
  button?: HTMLButtonElement,
) {
  let record: T | null;
  const pressed = fieldsIn(here);
  if (button) button.disabled = true;
  try {
    const changed = { before, here: { ...here, ...change } };
    record = await toSave(changed, await read(), words, id === undefined ? action : `${action} ${id}`);
  } catch (failure) {
    refuse(failure);
    return;
  } finally {
    if (button) button.disabled = false;
  }
  const saved = record;
  const sent = saved && args(saved);
  if (!sent) return;
  const succeed = (answer: Answer<N>) => {
    // The panel is rebuilt before `zezoAct` returns.
    for (const each of [form, ...(waiting.get(form) ?? [])]) rebaseForm(each, saved, pressed);
    return success(saved, answer);
  };
  return zezoAct(action, sent, succeed, button);
}
