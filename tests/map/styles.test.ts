import { afterAll, beforeAll, expect, test } from 'vitest';
import { openStage } from '../../tools/stage.js';
import type { styles } from './styles-page.ts';

declare const window: { styles: typeof styles };

let stage: Awaited<ReturnType<typeof openStage>>;

beforeAll(async () => {
  stage = await openStage('tests/map/styles-page.ts');
  await stage.page.evaluate(() => window.styles.open());
});
afterAll(() => stage.close());

test.each([0, 1])(
  'clothes and colours of a look cover the right parts of the body in every pose, at night %s',
  async (night) => {
    const wrong = await stage.page.evaluate((dark) => window.styles.misfits(dark), night);
    expect(wrong).toEqual([]);
  },
);
