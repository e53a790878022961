import { afterEach, expect, test, vi } from 'vitest';
import { later, openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

interface Element {
  children: Element[];
  textContent: string;
}

/** The part of a DOM element that holds text. */
function element(): Element {
  const fake = {
    ...{ children: [] as Element[], textContent: '', isConnected: true, dataset: {}, style: {} },
    ...{ classList: { add() {}, toggle() {} }, addEventListener() {}, querySelector: () => null },
    ...{ querySelectorAll: () => [], prepend() {}, remove() {} },
    insertBefore: (line: Element) => void fake.children.push(line),
    append: (...more: Element[]) => void fake.children.push(...more),
    replaceChildren: (...all: Element[]) => void fake.children.splice(0, fake.children.length, ...all),
  };
  return fake;
}

function textIn({ textContent, children }: Element): string {
  return [textContent, ...children.map(textIn)].join(' ');
}

test('messages stay visible after a failed reload', async () => {
  vi.useFakeTimers({ toFake: ['setInterval'] });
  const thread = later<object>();
  const answers = [thread.answer, new Error('no_network')];
  const { ZEZO } = await openCity({ player: '@anna', answers: { empire_thread: () => answers.shift() } });
  Object.assign(document, { createElement: element });
  vi.stubGlobal('requestAnimationFrame', () => {});
  const { screen } = await import('./thread-screen.ts');
  ZEZO.chatWith = '@ben';
  const body = element();
  for (const _ of ['opened', 'built again']) screen(body as never);
  await new Promise((soon) => setTimeout(soon));
  thread.send({ msgs: [{ id: 1, body: 'Hello Anna', at: new Date().toISOString(), mine: false }] });
  await vi.waitFor(() => expect(textIn(body)).toContain('Hello Anna'), 10_000);
  // The page translates the time into the player's language, which may differ from the device's.
  expect(textIn(body)).toMatch(/ [A-Z][a-z]{2},? \d\d:\d\d(?! [AP]M)/);
});

test("the next player can't read the messages of the last one", async () => {
  vi.useFakeTimers({ toFake: ['setInterval'] });
  const msgs = [{ id: 1, body: 'Hello Anna', at: new Date().toISOString(), mine: false }];
  const answers = [{ msgs }, new Error('sign_in')];
  const { ZEZO } = await openCity({ player: '@anna', answers: { empire_thread: () => answers.shift() } });
  Object.assign(document, { createElement: element });
  vi.stubGlobal('requestAnimationFrame', () => {});
  const { install, screen } = await import('./thread-screen.ts');
  const { onWho, signOut } = await import('../../../core/player.ts');
  install();
  ZEZO.chatWith = '@ben';
  const annasScreen = element();
  screen(annasScreen as never);
  await vi.waitFor(() => expect(textIn(annasScreen)).toContain('Hello Anna'), 10_000);
  signOut(true);
  onWho();
  const next = element();
  screen(next as never);
  expect(textIn(next)).not.toContain('Hello Anna');
  await vi.waitFor(() => expect(textIn(next)).toContain('Sign in'), 10_000);
});
