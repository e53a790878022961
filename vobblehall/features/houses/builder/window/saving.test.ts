import { expect, test, vi } from 'vitest';
import type { HouseDesign } from '../../../../../records/houses/house-design.ts';
import { newEditor } from '../editor.ts';
import { saveRow } from './saving.ts';

type Press = (button: object) => Promise<void>;

const { presses, ask, element } = vi.hoisted(() => ({
  presses: [] as Press[],
  ask: vi.fn(async () => null),
  element: () => ({ append() {}, replaceChildren() {} }),
}));

vi.mock('../../../../shared/elements.ts', () => ({ el: element }));
vi.mock('../../../../shared/ask.ts', () => ({ askChoice: ask }));
vi.mock('../../../../panel/kit.ts', () => ({
  v3Btn: (_row: object, _text: string, press: Press) => presses.push(press) && element(),
}));

const ownHouse: HouseDesign = { w: [[5, 5, 'v']] };
const otherHouse: HouseDesign = { w: [[1, 1, 'h']] };

test.each([
  ['another page has saved one while a payment was open that was cancelled', otherHouse, 1],
  ['a payment arrives that the window had given up on', ownHouse, 0],
])('if %s, asks before replacing a newer house', async (_, meanwhile, questions) => {
  ask.mockClear();
  presses.length = 0;
  let stored: HouseDesign = {};
  const editor = newEditor({
    ...{ title: '', place: 'lot 1', saveText: 'Save', level: () => 1, stored: () => stored },
    price: () => ({ parts: [], result: '', isDue: true, hasKorl: true }),
    async save(design) {
      stored = design;
      return true;
    },
    async payKorl() {
      stored = meanwhile;
      return false;
    },
  });
  editor.d = ownHouse;
  saveRow(editor, { update() {}, close() {} });
  for (const press of presses) await press({});
  expect(ask).toHaveBeenCalledTimes(questions);
  expect(stored).toEqual(questions ? otherHouse : ownHouse);
});
