import { beforeEach, expect, test, vi } from 'vitest';

vi.mock(import('./show-above.ts'), () => ({ showAbove() {} }));

interface Button {
  textContent: string;
  onclick(): void;
}

const text = {
  textContent: '',
  children: [] as object[],
  replaceChildren(...lines: HTMLElement[]) {
    const show = (left: HTMLElement[]) => {
      text.textContent = left.map(({ textContent }) => textContent).join('\n');
      text.children = left.map((line) => ({ remove: () => show(left.filter((each) => each !== line)) }));
    };
    show(lines);
  },
};
const buttons: Button[] = [];
const box = {
  classList: { add() {}, remove() {} },
  append: (button: Button) => buttons.push(button),
  querySelector: () => ({ remove: () => buttons.pop() }),
};
let page: EventTarget & { hidden: boolean };
let messages: typeof import('./message.ts');

beforeEach(async () => {
  page = Object.assign(new EventTarget(), {
    hidden: false,
    getElementById: (id: string) => (id === 'toast' ? box : text),
    createElement: () => ({}),
  });
  vi.stubGlobal('document', page);
  vi.useFakeTimers();
  vi.resetModules();
  messages = await import('./message.ts');
  text.textContent = '';
  buttons.length = 0;
});

function show(text: string, isNews = true) {
  messages.toast(text, isNews, { text: `See ${text}`, press() {} });
}

function shown() {
  return [...text.textContent.split('\n'), ...buttons.map(({ textContent }) => textContent)];
}

test('important messages stay for their full time, without delaying others', () => {
  messages.toastImportant('Not enough coins.');
  messages.toast('+40 XP');
  vi.advanceTimersByTime(1200);
  expect(shown()).toEqual(['Not enough coins.', '+40 XP']);
  vi.advanceTimersByTime(3000);
  messages.toast('A new day');
  expect(shown()).toEqual(['A new day']);
});

test("an offer's button stays while other messages appear", () => {
  show('the offer');
  messages.toast('@Cleo: Hello', true);
  messages.toast('Sound is on');
  vi.advanceTimersByTime(4000);
  expect(shown()).toEqual(['the offer', 'Sound is on', 'See the offer']);
  vi.advanceTimersByTime(5000);
  expect(shown()).toEqual(['@Cleo: Hello']);
});

test("pressing an offer's button ends it", () => {
  show('the offer');
  buttons[0]?.onclick();
  messages.toast('Sold!');
  vi.advanceTimersByTime(1200);
  expect(shown()).toEqual(['Sold!']);
});

test('a second offer waits until there was time to press the first', () => {
  show('one');
  show('two');
  vi.advanceTimersByTime(4900);
  expect(shown()).toEqual(['one', 'See one']);
  vi.advanceTimersByTime(100);
  expect(shown()).toEqual(['two', 'See two']);
});

test('the result of an action interrupts an offer, which then returns', () => {
  show('the offer');
  vi.advanceTimersByTime(1500);
  show('the way to coins', false);
  expect(shown()).toEqual(['the way to coins', 'See the way to coins']);
  vi.advanceTimersByTime(5000);
  expect(shown()).toEqual(['the offer', 'See the offer']);
});

test('messages wait while the page is hidden', () => {
  page.hidden = true;
  messages.toast('Paid');
  vi.advanceTimersByTime(60_000);
  expect(shown()).toEqual(['']);
  page.hidden = false;
  page.dispatchEvent(new Event('visibilitychange'));
  expect(shown()).toEqual(['Paid']);
});

test('after a night in the background, only the latest news appears', () => {
  page.hidden = true;
  messages.toast('Paid');
  for (let hour = 1; hour < 9; hour++) show(`message ${hour}`);
  page.hidden = false;
  page.dispatchEvent(new Event('visibilitychange'));
  vi.advanceTimersByTime(1200);
  expect(shown()).toEqual(['message 8', 'See message 8']);
  vi.advanceTimersByTime(9000);
  show('today');
  expect(shown()).toEqual(['today', 'See today']);
});

test('withdraws an outdated message, but no other', () => {
  const action = { text: 'Start anew', press() {} };
  messages.toast('It is not saved yet.', false, action);
  messages.withdrawMessage(action);
  vi.advanceTimersByTime(1200);
  messages.toast('Saved');
  expect(shown()).toEqual(['Saved']);
  messages.withdrawMessage(action);
  expect(shown()).toEqual(['Saved']);
  vi.advanceTimersByTime(1200);
  messages.toast('Next goal', false, action);
  vi.advanceTimersByTime(1200);
  messages.toast('Done');
  messages.withdrawMessage(action);
  expect(shown()).toEqual(['Done']);
});
