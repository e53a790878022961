import { afterEach, expect, test, vi } from 'vitest';
import { anna, openCity } from '../../../map/sync/city-for-tests.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("an open page doesn't repeat reports that were seen on another device", async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const since: string[] = [];
  const me: object = { ...anna, elsewhere_at: null };
  const agent_jobs_me = ({ p_since }: { p_since: number }) => {
    since.push(new Date(1000 * p_since).toISOString());
    return { report: { rent: 0, payout: 0, sold: 0 } };
  };
  const { zezoLoad } = await openCity({ player: '@anna', answers: { empire_me: me, agent_jobs_me } });
  const look: (() => void)[] = [];
  const page = { hidden: false, addEventListener: (_: string, run: () => void) => look.push(run) };
  Object.assign(document, page);
  const { install, showReport } = await import('./report.ts');
  install();
  await zezoLoad();
  showReport({} as HTMLElement);
  await vi.waitFor(() => expect(since).toHaveLength(1));
  const setHidden = (hidden: boolean) => {
    Object.assign(document, { hidden });
    for (const run of look) run();
  };
  setHidden(true);
  vi.setSystemTime(Date.now() + 9 * 3_600_000);
  const evening = new Date(Math.floor(Date.now() / 1000) * 1000 - 3_600_000).toISOString();
  Object.assign(me, { elsewhere_at: evening });
  setHidden(false);
  showReport({} as HTMLElement);
  // Like the inbox, which reloads the city at the same moment.
  void zezoLoad(true);
  await vi.waitFor(() => expect(since[1]).toBe(evening));
});
