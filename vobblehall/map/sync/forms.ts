import type { Answer, Given, Name } from '../../core/procedures.ts';
import { zezoAct } from './actions.ts';
import { askWhich, back, changesBetween, disputed, withChanges } from './changes.ts';
import { refuse } from './refusing.ts';

/** A record in a form: as it was when the form was filled in, and as the player has it there. */
export interface Form<T> {
  before: T;
  here: T;
}

/** Each field is a thing of its own, which one device may change beside what another one does. */
function fieldsIn(record: object) {
  return Object.entries(record).map(
    ([name, value]) => ['field', name, JSON.stringify(value, inOrder)] as const,
  );
}

/** The city keeps what a record holds in another order than the page. */
function inOrder(_name: string, value: unknown) {
  const isRecord = value && typeof value === 'object' && !Array.isArray(value);
  return isRecord
    ? Object.fromEntries(Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1)))
    : value;
}

function recordOf<T extends object>(fields: ReturnType<typeof fieldsIn>) {
  return Object.fromEntries(fields.map(([, name, value]) => [name, JSON.parse(value)])) as T;
}

/** What a screen tells meanwhile may be older than what was saved before. */
const underWay = new WeakMap<object, Promise<unknown>>();
/** Forms as they were at a press that waits for the last save: what is typed since may be half a number. */
const waiting = new WeakMap<object, Set<Form<object>>>();

/**
 * The form with the record as it is there by now, where another device may have saved it; a new one without a form. What the
 * player has changed stays, and what they would undo by it can still be told.
 */
export function catchUp<T extends object>(form: Form<T> | null | undefined, there: T): Form<T> {
  if (form && underWay.has(form)) return form;
  const { before, here } = form ?? { before: there, here: there };
  const changes = changesBetween(fieldsIn(before), fieldsIn(here));
  const now = fieldsIn(there);
  // It stays the same one, also for whoever is saving it.
  return Object.assign(form ?? {}, {
    before: recordOf<T>(withChanges(now, back(disputed(now, changes)))),
    here: recordOf<T>(withChanges(now, changes)),
  });
}

/** The form once it is saved: what the player has written since they pressed is a change of that. */
function goOnFrom<T extends object>(form: Form<T>, saved: T, pressed: ReturnType<typeof fieldsIn>) {
  const since = changesBetween(pressed, fieldsIn(form.here));
  const wanted = withChanges(fieldsIn(saved), since);
  form.before = saved;
  // The fields on the screen still write into the same record.
  for (const { now } of changesBetween(fieldsIn(form.here), wanted))
    if (now) Object.assign(form.here, recordOf([now]));
}

/** The change that was to be saved last, by its field: where the answer to that got lost, it is no other device's. */
const own = new Map<string, string>();

/**
 * What to save of a form. Where another device has changed the same since, the player chooses; null when they don't. `words`
 * names what they have written, to tell the two apart.
 */
export async function toSave<T extends object>(form: Form<T>, there: T, words: readonly (keyof T)[] = []) {
  const wanted = await choose(form, there, words);
  for (const { was, now } of wanted ? changesBetween(fieldsIn(there), fieldsIn(wanted)) : [])
    if (now) own.set(now[1], lettersOf([was, now]));
  return wanted;
}

/** The city leaves out blanks and empty lines, and writes tickers in capitals: that is no other device's change. */
function lettersOf(things: unknown) {
  return String(things)
    .replace(/\s|\\n/g, '')
    .toUpperCase();
}

async function choose<T extends object>(form: Form<T>, there: T, words: readonly (keyof T)[]) {
  const { before, here } = catchUp({ ...form }, there);
  const undone = changesBetween(fieldsIn(before), fieldsIn(there)).filter(
    ({ was, now }) => now && lettersOf(was) !== lettersOf(now) && own.get(now[1]) !== lettersOf([was, now]),
  );
  if (!undone.length) return here;
  const names = undone.map(({ now }) => now?.[1]);
  const wordsIn = (record: T) =>
    words.flatMap((name) => (names.includes(String(name)) ? record[name] || '–' : [])).join(' · ');
  const title = 'This was saved on another device or page meanwhile.';
  const choice = await askWhich(title, { here: wordsIn(here), there: wordsIn(there) });
  if (!choice) return null;
  return choice === 'here' ? here : recordOf<T>(withChanges(fieldsIn(here), undone));
}

interface Saving<T, N extends Name> {
  form: Form<T>;
  /** What the button itself changes. */
  change?: Partial<T>;
  /** Nothing else is saved, as whoever stops something may be in the middle of a number: that stays in the form. */
  isAlone?: boolean;
  /** Reads the record as the city has it now. */
  read(): Promise<T>;
  /** What is sent of it; nothing where something is missing, which the player is told. */
  args(record: T): Given<N> | undefined;
  words?: readonly (keyof T)[];
}

/**
 * Saves a form by `zezoAct`, and leaves alone what only another device has changed since it was filled in. Whoever keeps the
 * form goes on with it.
 */
export async function saveForm<T extends object, N extends Name>(
  action: N,
  saving: Saving<T, N>,
  success: (record: T, answer: Answer<N>) => string,
  button?: HTMLButtonElement,
) {
  const { form } = saving;
  const asked = { before: form.before, here: structuredClone(form.here) };
  const others = waiting.get(form) ?? new Set();
  waiting.set(form, others.add(asked));
  const run = () => {
    others.delete(asked);
    const { before } = asked;
    return save(action, saving, saving.isAlone ? { before, here: before } : asked, success, button);
  };
  // Whoever has written on and presses again wants that saved, too.
  const before = underWay.get(form);
  const saved = before ? before.then(run, run) : run();
  underWay.set(form, saved);
  // By then, the player may be saving it once more.
  return saved.finally(() => underWay.get(form) === saved && underWay.delete(form));
}

async function save<T extends object, N extends Name>(
  action: N,
  { form, change, read, args, words }: Saving<T, N>,
  { before, here }: Form<T>,
  success: (record: T, answer: Answer<N>) => string,
  button?: HTMLButtonElement,
) {
  let record: T | null;
  const pressed = fieldsIn(here);
  if (button) button.disabled = true;
  try {
    record = await toSave({ before, here: { ...here, ...change } }, await read(), words);
  } catch (failure) {
    refuse(failure);
    return;
  } finally {
    if (button) button.disabled = false;
  }
  const saved = record;
  const sent = saved && args(saved);
  if (!sent) return;
  const goOn = (told: Answer<N>) => {
    // The panel is built anew before the answer comes here.
    for (const each of [form, ...(waiting.get(form) ?? [])]) goOnFrom(each, saved, pressed);
    return success(saved, told);
  };
  return zezoAct(action, sent, goOn, button);
}
