import { expect, test, vi } from 'vitest';
import { backSteps, goBack } from '../core/overlays.ts';
import { mapTap, selectPlot } from '../map/controls/tap.ts';
import { ZEZO } from '../map/state.ts';
import { CONTROLS } from './controls.ts';
import { install, isHabitualPress } from './double-press.ts';
import { install as guardMap, markRemoved } from './press-guard.ts';
import { hasActedSince, install as installGlide } from './scrolling/glide.ts';

const page = new EventTarget();
vi.stubGlobal('window', page);
vi.stubGlobal('Node', EventTarget);
const [reached, tapped, selected] = [vi.fn(), vi.fn(), vi.fn()];
mapTap.wrap('test', () => tapped);
selectPlot.wrap('test', () => selected);
install();
guardMap();
installGlide();
page.addEventListener('click', reached);

interface Look {
  says: string;
  isOn?: boolean;
  /** The text of its list, if others there have the same name. */
  list?: string;
  isSteady?: boolean;
  /** The title of the question that it answers. */
  asks?: string;
  isInWindow?: boolean;
  collects?: boolean;
  /** Whether its buttons don't accept a press yet. */
  holdsAnswers?: boolean;
}

function part({ says, isOn, list, isSteady, asks, isInWindow, collects, holdsAnswers }: Look) {
  const matching: Record<string, boolean | undefined> = {
    [CONTROLS]: says !== 'map',
    '[data-again]': isSteady,
    dialog: isInWindow,
  };
  const around = asks && { querySelector: () => ({ textContent: asks }) };
  const element = {
    localName: 'button',
    textContent: says,
    parentElement: list && { textContent: list, contains: () => true },
    matches: (kind: string) =>
      kind === '.coin' ? collects : kind.startsWith('dialog') ? holdsAnswers : isOn,
    contains: (other: unknown) => other === element,
    closest: (kind: string) => (matching[kind] ? element : kind.startsWith('form') ? around : null),
  };
  return element;
}

/** Sets what is under the finger, and to its right. */
function show(pressed: ReturnType<typeof part>, beside = pressed) {
  const others = pressed.parentElement ? [part({ says: pressed.textContent })] : [];
  vi.stubGlobal('document', {
    elementFromPoint: (x: number) => (x > 100 ? beside : pressed),
    querySelectorAll: () => [pressed, ...others],
  });
}

let now = 0;

/** Returns whether the press has reached anything. */
function press(after = 300, across = 0, kind = 'touch', detail = 1) {
  now += after;
  reached.mockClear();
  tapped.mockClear();
  const point = { clientX: 100 + across, clientY: 100, timeStamp: now, pointerType: kind, detail };
  for (const type of kind === 'mouse' ? ['pointerdown', 'mousedown'] : ['pointerdown'])
    page.dispatchEvent(eventOf(type, point));
  mapTap(0, 0);
  page.dispatchEvent(eventOf('click', point));
  expect(tapped.mock.calls.length, 'on the map as in the page').toBe(reached.mock.calls.length);
  return reached.mock.calls.length > 0;
}

function eventOf(type: string, about: object) {
  return Object.defineProperties(
    new Event(type, { cancelable: true }),
    Object.getOwnPropertyDescriptors(about),
  );
}

const row = { says: 'Accept', list: 'Ann: 5 ¢ Accept, Ben: 7 ¢ Accept' };

test.each<[string, Look, Look, boolean]>([
  ['a question that has come there', { says: 'Build' }, { says: 'Cancel' }, false],
  [
    'the next one of several questions',
    { says: 'Next', asks: 'Who?' },
    { says: 'Next', asks: '20 %?' },
    false,
  ],
  ['the sheet that has come over the map', { says: 'map' }, { says: 'Buy this plot' }, false],
  ['the map below a shelf that has closed', { says: 'Slide · 500 ¢' }, { says: 'map' }, false],
  ['a tool that was taken in hand', { says: 'Road' }, { says: 'Road', isOn: true }, false],
  ['the next row of a list', row, { ...row, list: 'Ben: 7 ¢ Accept, Cem: 9 ¢ Accept' }, false],
  ['the last row of a list', row, { says: 'Accept' }, false],
  [
    'the same row, rebuilt with other amounts',
    row,
    { ...row, list: 'Ann: 4 ¢ Accept, Ben: 7 ¢ Accept' },
    true,
  ],
  ['the same one, whose picture isn’t drawn yet', { says: 'Carrot' }, { says: '⟦carrot⟧Carrot' }, true],
  ['the next coins that can be claimed', { ...row, collects: true }, { says: 'Claim', collects: true }, true],
  [
    'the way back from the next screen',
    { says: 'Back', isSteady: true },
    { says: 'Back to my empire', isSteady: true },
    true,
  ],
])('a double press only counts for what the first press met: %s', (_, first, second, reaches) => {
  show(part(first));
  expect(press(5000)).toBe(true);
  show(part(second));
  expect([press(), press(), press()], 'as long as the player goes on').toEqual([reaches, reaches, reaches]);
  expect(press(500), 'once it could be read').toBe(true);
});

test.each<[string, Parameters<typeof press>, boolean]>([
  ['a finger that presses elsewhere', [300, 30], true],
  ['a mouse that clicks twice', [300, 0, 'mouse', 2], false],
  ['a mouse that clicks a new time', [300, 0, 'mouse', 1], true],
])('%s', (_, secondPress, reaches) => {
  show(part({ says: 'Build' }));
  press(5000);
  show(part({ says: 'Cancel' }));
  expect(press(...secondPress)).toBe(reaches);
});

test('a new question ignores a press, and accepts the next one unless it is a double press', () => {
  for (const [after, reaches] of [
    [350, [true, true]],
    [200, [false, true]],
  ] as const) {
    show(part({ says: 'Pay, Cancel', holdsAnswers: true }));
    press(5000);
    show(part({ says: 'Pay' }));
    expect([press(after), press(after)]).toEqual(reaches);
  }
});

test("a tab works again as soon as the phone's back button has closed its sheet", () => {
  backSteps.fill('test', () => []);
  show(part({ says: 'Menu' }));
  press(5000);
  show(part({ says: 'Menu', isOn: true }));
  expect(press()).toBe(false);
  goBack();
  expect(press()).toBe(true);
});

test('"Say", which gets no `mousedown`, works after entering the room by a double click', () => {
  show(part({ says: 'Rooftop Lounge' }));
  press(5000, 0, 'mouse');
  show(part({ says: 'Wave' }));
  expect(press(200, 0, 'mouse', 2)).toBe(false);
  reached.mockClear();
  const point = { clientX: 300, clientY: 100, timeStamp: now + 5000, pointerType: 'mouse', detail: 1 };
  for (const type of ['pointerdown', 'click']) page.dispatchEvent(eventOf(type, point));
  expect(reached).toHaveBeenCalledOnce();
});

test.each<[string, Parameters<typeof press>, boolean]>([
  ['at once and in the same place', [150], true],
  ['after a pause', [400], false],
  ['on the next tile', [150, 20], false],
  ['as a new click of the mouse', [150, 0, 'mouse', 1], false],
])('pressing again %s counts as a double press: %s', (_, secondPress, expected) => {
  show(part({ says: '+1' }));
  press(5000);
  press(...secondPress);
  expect(isHabitualPress()).toBe(expected);
});

test('every second one of several quick presses is a double press', () => {
  show(part({ says: 'Tear down' }));
  const all = [5000, 150, 150, 150].map((after) => [press(after), isHabitualPress()][1]);
  expect(all).toEqual([false, true, false, true]);
});

test('on a busy phone, a second finger before the first click reaches nothing unread', () => {
  now += 5000;
  const fingers = [0, 120].map((after, pointerId) => {
    const point = { clientX: 100, clientY: 100, timeStamp: now + after, pointerType: 'touch' };
    return { ...point, pointerId, detail: 1 };
  });
  const [one = {}, other = {}] = fingers;
  show(part({ says: 'Buy' }));
  for (const finger of fingers) page.dispatchEvent(eventOf('pointerdown', finger));
  reached.mockClear();
  page.dispatchEvent(eventOf('click', one));
  expect([reached.mock.calls.length, isHabitualPress()]).toEqual([1, false]);
  page.dispatchEvent(eventOf('pointerup', other));
  expect(isHabitualPress(), 'to whoever draws until the finger lifts').toBe(true);
  show(part({ says: 'Tap again: buy for 500 ¢' }));
  page.dispatchEvent(eventOf('click', other));
  expect(reached).toHaveBeenCalledOnce();
});

test('a button that stays is pressed as often as the player likes, until it means something else', () => {
  const [button, beside] = [part({ says: 'Feed · 3 left' }), part({ says: 'Sell' })];
  show(button, beside);
  press(5000);
  button.textContent = 'Feed · 2 left';
  expect([press(100), press(100)]).toEqual([true, true]);
  button.textContent = 'Sure?';
  expect(press(100)).toBe(false);
  expect(press(100, 10), 'what lies beside it').toBe(true);
});

test('the second tap on a moving map selects nothing new', () => {
  show(part({ says: 'map' }));
  const reaches = (after: number, x: number) => {
    now += after;
    ZEZO.cam = { x, y: 0 };
    tapped.mockClear();
    page.dispatchEvent(eventOf('pointerdown', { clientX: 100, clientY: 100, timeStamp: now }));
    mapTap(0, 0);
    return tapped.mock.calls.length > 0;
  };
  expect([reaches(5000, 0), reaches(300, 3), reaches(300, 60), reaches(2000, 90)]).toEqual([
    true,
    true,
    false,
    true,
  ]);
});

test('a coin or a crop that is tapped twice is taken, and the plot below it isn’t selected', () => {
  show(part({ says: 'map' }));
  const selects = (after: number, act = () => selectPlot({ x: 1, y: 1 })) => {
    selected.mockClear();
    press(after);
    act();
    return selected.mock.calls.length > 0;
  };
  expect([selects(5000, markRemoved), selects(300), selects(2000), selects(300)]).toEqual([
    false,
    false,
    true,
    true,
  ]);
  selects(5000, markRemoved);
  selects(300);
  page.dispatchEvent(eventOf('keydown', { key: 'ArrowUp' }));
  selectPlot({ x: 2, y: 1 });
  expect(selected, 'by keys').toHaveBeenCalledWith({ x: 2, y: 1 });
});

test.each([
  ['moved', 90],
  ['stopped', 0],
])('after the player has %s the map, a tap counts at once', (_, across) => {
  show(part({ says: 'map' }));
  ZEZO.cam = { x: 0, y: 0 };
  press(5000);
  now += 5000;
  ZEZO.cam = { x: 90 - across, y: 0 };
  page.dispatchEvent(eventOf('pointerdown', { clientX: 100, clientY: 100, timeStamp: now }));
  ZEZO.cam = { x: 90, y: 0 };
  page.dispatchEvent(eventOf('pointerup', { clientX: 100 + across, clientY: 100 }));
  expect(press()).toBe(true);
});

test.each([
  ['touch', true],
  ['mouse', true],
  ['touch', false],
])(
  'the second press of a %s draws nothing in a window that has just opened: %s',
  (pointerType, isInWindow) => {
    show(part({ says: 'Draw art' }));
    press(5000, 0, pointerType);
    show(part({ says: '', isInWindow }));
    now += 300;
    const second = eventOf('pointerdown', { clientX: 100, clientY: 100, timeStamp: now, pointerType });
    page.dispatchEvent(second);
    expect(second.cancelBubble).toBe(isInWindow);
  },
);

test('a double press still leads where the first press leads', () => {
  show(part({ says: 'Free coins' }));
  press(5000);
  const since = performance.now();
  press();
  expect(hasActedSince(since)).toBe(false);
  press(5000);
  expect(hasActedSince(since)).toBe(true);
});

test.each([
  ['Enter', 'Enter'],
  ['the space bar', ' '],
])("%s that is pressed twice, or held down, doesn't answer a new question", (_, key) => {
  const enter = (after: number, repeat = false) => {
    now += after;
    const event = eventOf('keydown', { key, timeStamp: now, repeat });
    page.dispatchEvent(event);
    return !event.defaultPrevented;
  };
  const focus = (activeElement: ReturnType<typeof part>) => Object.assign(document, { activeElement });
  show(part({ says: 'Lemonade Stand' }));
  focus(part({ says: 'Lemonade Stand' }));
  expect([enter(5000), enter(100)]).toEqual([true, true]);
  focus(part({ says: 'Cancel' }));
  expect([enter(100), enter(2000, true), enter(1000)]).toEqual([false, false, true]);
  focus(part({ says: 'Build' }));
  page.dispatchEvent(eventOf('keydown', { key: 'Tab' }));
  expect(enter(100), 'where the player has gone').toBe(true);
});

test.each([
  ['orders nothing again', { says: 'Place order' }, 'button', true],
  ['repeats where that helps', { says: '+', isSteady: true }, 'button', false],
  ['writes empty lines', { says: '' }, 'textarea', false],
])('Enter that is held down %s', (_, look, localName, isStopped) => {
  now += 5000;
  Object.assign(document, { activeElement: Object.assign(part(look), { localName }) });
  const [first, repeated] = [false, true].map((repeat) => {
    now += 500;
    const event = eventOf('keydown', { key: 'Enter', timeStamp: now, repeat });
    page.dispatchEvent(event);
    return event.defaultPrevented;
  });
  expect([first, repeated]).toEqual([false, isStopped]);
});
