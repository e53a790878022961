import { expect, onTestFinished, test, vi } from 'vitest';
import { later, openCity } from '../../../map/sync/city-for-tests.ts';

test('the inbox is requested again after a lost answer, so that no notice is lost', async () => {
  await openCity({ player: '@anna' });
  const notice = { about: 'sale 1', text: 'Your shop was sold', at: new Date().toISOString() };
  const nothing = { convs: [], requests: [], gifts: [], notices: [], settled: [] };
  const sent = new Map<string | undefined, object>();
  const originalFetch = fetch;
  vi.stubGlobal('fetch', async (address: string, init: { headers: Record<string, string> }) => {
    if (!address.endsWith('empire_inbox')) return originalFetch(address, init);
    const [, id] = /once=(\S+)/.exec(init.headers.Prefer ?? '') ?? [];
    const repeated = sent.get(id);
    if (repeated) return Response.json(repeated);
    sent.set(id, { ...nothing, notices: sent.size ? [] : [notice] });
    throw new TypeError('Failed to fetch');
  });
  vi.useFakeTimers();
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const { readInbox } = await import('./inbox-news.ts');
  const reading = readInbox();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await reading).toMatchObject({ notices: [notice] });
});

test('messages appear once, even if several parts of the page request them', async () => {
  const nothing = { convs: [], requests: [], gifts: [], notices: [], settled: [] };
  const { answers, toasts } = await openCity({ player: '@anna', answers: { empire_inbox: nothing } });
  vi.doMock('../../../core/page/tabs.ts', () => ({ curTab: 'zezo' }));
  const { readInbox, v5InboxPoll } = await import('./inbox-news.ts');
  await readInbox();
  const at = new Date().toISOString();
  answers.empire_inbox = {
    ...nothing,
    convs: [{ h: '@Ben', preview: 'Hi!', unread: 1, at }],
    gifts: [{ from: '@Ben', note: null, coins: 500, at }],
    notices: [{ id: 1, at, text: '🛡️ Oak let you in', screen: 'clan', world: null }],
  };
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  await Promise.all([v5InboxPoll(), readInbox(), v5InboxPoll()]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(toasts).toEqual(['🎁 @Ben gave you 500 coins', '🛡️ Oak let you in', '💬 New message: open Messages']);
});

test('messages from while the player was away appear when they are back', async () => {
  const nothing = { convs: [], requests: [], gifts: [], notices: [], settled: [] };
  const { answers, toasts } = await openCity({ player: '@anna', answers: { empire_inbox: nothing } });
  const page = Object.assign(new EventTarget(), document, { hidden: false });
  vi.stubGlobal('document', page);
  const { slot } = await import('../../../core/slot.ts');
  const tab = slot((_id: string) => {});
  let curTab = 'zezo';
  tab.after('test', (id) => {
    curTab = id;
  });
  vi.doMock('../../../core/page/tabs.ts', () => ({
    tab,
    get curTab() {
      return curTab;
    },
  }));
  const { install } = await import('./inbox-news.ts');
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  install();
  await vi.advanceTimersByTimeAsync(6000);
  const write = (from: string) => {
    const at = new Date().toISOString();
    answers.empire_inbox = {
      ...nothing,
      notices: [{ id: 1, at, text: from, screen: 'trades', world: null }],
    };
  };
  write('@Ben offers you a trade');
  tab('clans');
  await vi.advanceTimersByTimeAsync(50_000);
  expect(toasts).toEqual([]);
  tab('zezo');
  await vi.advanceTimersByTimeAsync(1000);
  expect(toasts.splice(0)).toEqual(['@Ben offers you a trade']);

  write('@Cleo offers you a trade');
  page.hidden = true;
  await vi.advanceTimersByTimeAsync(50_000);
  page.hidden = false;
  page.dispatchEvent(new Event('visibilitychange'));
  await vi.advanceTimersByTimeAsync(1000);
  expect(toasts).toEqual(['@Cleo offers you a trade']);
});

test('a message that arrives while the inbox is being read stays unread', async () => {
  const inbox = later<object>();
  const { calls } = await openCity({ player: '@anna', answers: { empire_inbox: inbox.answer } });
  vi.doMock('../../../core/page/tabs.ts', () => ({ curTab: 'zezo' }));
  let version = 'before';
  const news = await vi.importActual<object>('../../../core/news/news.ts');
  vi.doMock('../../../core/news/news.ts', () => ({ ...news, versionsOf: () => version }));
  const { v5InboxPoll } = await import('./inbox-news.ts');
  const polls = [v5InboxPoll()];
  version = 'after';
  polls.push(v5InboxPoll());
  inbox.send({ convs: [], requests: [], gifts: [], notices: [] });
  await Promise.all(polls);
  await v5InboxPoll();
  await v5InboxPoll();
  expect(calls.filter((name) => name === 'empire_inbox')).toHaveLength(2);
});
