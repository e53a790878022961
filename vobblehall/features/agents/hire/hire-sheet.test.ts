// Runs in vobblehall/features/agents/hire.
import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => vi.unstubAllGlobals());

/** As much of an element as a window needs. */
function element(tag: string) {
  const parts: unknown[] = [];
  const made = {
    tag,
    value: '',
    defaultValue: '',
    readOnly: false,
    style: {},
    dataset: {},
    open: false,
    classList: { add() {}, toggle() {}, remove() {}, contains: () => false },
    append: (...more: unknown[]) => void parts.push(...more),
    prepend: (...more: unknown[]) => void parts.unshift(...more),
    replaceChildren() {},
    addEventListener() {},
    remove() {},
    showModal: () => (made.open = true),
    close: () => (made.open = false),
    querySelectorAll: () => fieldsIn(parts),
  };
  return made;
}

type Made = ReturnType<typeof element>;

function fieldsIn(parts: unknown[]): Made[] {
  return (parts as Made[]).flatMap((part) =>
    ['textarea', 'input'].includes(part?.tag) ? [part] : (part?.querySelectorAll?.() ?? []),
  );
}

test('a press beside the window closes it while nothing is written there, and never loses a task', async () => {
  await openCity({ player: '@anna' });
  const made: Made[] = [];
  const createElement = (tag: string) => {
    const one = element(tag);
    made.push(one);
    return one;
  };
  Object.assign(document, { createElement, body: { append() {} } });
  const { AG } = await import('./state.ts');
  const { openAgent } = await import('./hire-sheet.ts');
  const fields = [{ key: 'task', label: 'Your task', type: 'long', required: true }];
  const agent = {
    slug: 'writer',
    name: 'Writer',
    tagline: '',
    color: '',
    accepts: ['avax'],
    price_usd: 1,
    done: 0,
    fields,
  };
  Object.assign(AG, { list: [agent], at: Date.now() });
  await openAgent('writer');
  const dialog = made.find(({ tag }) => tag === 'dialog') as Made & { onclick(event: object): void };
  const [field] = dialog.querySelectorAll();
  if (field) field.value = 'What I wrote for half an hour';
  dialog.onclick({ target: dialog });
  await new Promise((done) => setTimeout(done, 20));
  expect(field?.tag).toBe('textarea');
  expect(dialog.open).toBe(true);
});
