import { expect, test } from 'vitest';
import { sessionFrom } from './session.ts';
import { asWork, NEW_WORK } from './work.ts';

test('a building keeps its size after undoing other changes', () => {
  const session = sessionFrom({ ...NEW_WORK, desc: 'a red house' }, () => {});
  session.build(false);
  session.turn({ cat: 'building' });
  session.turn({ fp: 3 });
  session.turn({ cat: 'object' });
  for (let step = 0; step < 3; step++) session.undo();
  session.turn({ cat: 'building' });
  expect(asWork(session.now)).toMatchObject({ cat: 'building', fp: 3 });
});
