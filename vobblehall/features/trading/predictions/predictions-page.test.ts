import { expect, test, vi } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

test('predictions are not called closed while their week could not be read', async () => {
  await openCity();
  const about = { textContent: 'Predictions are closed' };
  const box = () => ({ append() {}, replaceChildren() {}, classList: { add() {} } });
  vi.stubGlobal('document', {
    getElementById: (id: string) => ({ playsub: about, stocks: box() })[id] ?? null,
    querySelectorAll: () => [],
    createElement: box,
  });
  const { WEEK } = await import('./week.ts');
  const { showPage } = await import('./predictions-page.ts');
  Object.assign(WEEK, { hasFailed: true, hasFinished: true });
  showPage();
  expect(about.textContent).toBe('');
});
