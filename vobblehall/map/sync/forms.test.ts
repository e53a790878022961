import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from './city-for-tests.ts';
import { mergeForm, toSave } from './forms.ts';

const ask = vi.hoisted(() => vi.fn());
vi.mock('../../shared/ask.ts', () => ({ askChoice: ask }));

afterEach(() => vi.unstubAllGlobals());

const before = { motto: 'Early', open: true, rules: [{ buy: 5 }] };

test.each([
  ['nothing', {}, { motto: 'Late' }, { motto: 'Late' }],
  [
    'something else',
    { open: false },
    { motto: 'Late', rules: [] },
    { motto: 'Late', open: false, rules: [] },
  ],
  [
    'the same field in the same way',
    { rules: [{ buy: 6, most: 1 }] },
    { rules: [{ most: 1, buy: 6 }] },
    { rules: [{ buy: 6, most: 1 }] },
  ],
])('a form in which %s was changed keeps what another device has saved', async (_, here, onServer, saved) => {
  const form = { before, here: { ...before, ...here } };
  expect(await toSave(form, { ...before, ...onServer })).toEqual({ ...before, ...saved });
  expect(ask).not.toHaveBeenCalled();
});

test('if two devices have changed the same field, the player chooses', async () => {
  const onServer = { ...before, motto: 'Late', open: false };
  const form = mergeForm({ before, here: { ...before, motto: 'Never', rules: [] } }, onServer);
  expect(form.here).toEqual({ motto: 'Never', open: false, rules: [] });
  for (const chosen of [0, 1, 2]) {
    ask.mockImplementationOnce((_, choices) => choices[chosen]?.value ?? null);
    const motto = ['Never', 'Late'][chosen];
    expect(await toSave(form, onServer, ['motto'])).toEqual(motto ? { motto, open: false, rules: [] } : null);
  }
  expect(ask.mock.calls[0]?.[1]).toMatchObject([{ words: 'Never' }, { words: 'Late' }]);
});

test("a save with a lost answer isn't mistaken for another device's", async () => {
  ask.mockClear();
  const form = { before, here: { ...before, motto: 'Noon' } };
  const saved = await toSave(form, before);
  form.here.motto = 'Night';
  expect(await toSave(form, saved ?? before)).toEqual({ ...before, motto: 'Night' });
  expect(ask).not.toHaveBeenCalled();
});

test.each([
  ['a blank', 'Noon ', 'Noon'],
  ['an empty line', 'Noon.\n\nNight.', 'Noon.\nNight.'],
  ['small letters', 'nvda', 'NVDA'],
])("%s that the city removes isn't mistaken for another device's change", async (_, written, stored) => {
  ask.mockClear();
  const saved = await toSave({ before, here: { ...before, motto: written } }, before);
  const form = { before: saved ?? before, here: { ...before, motto: 'Dusk' } };
  expect(await toSave(form, { ...before, motto: stored })).toEqual({ ...before, motto: 'Dusk' });
  expect(ask).not.toHaveBeenCalled();
});

test('detects that another device has restored an earlier value', async () => {
  const saved = { ...before, motto: 'Noon' };
  await toSave({ before, here: saved }, before);
  const form = { before: { ...before, motto: 'Night' }, here: { ...before, motto: 'Dawn' } };
  ask.mockReset().mockReturnValue(null);
  expect(await toSave(form, saved, ['motto'])).toBeNull();
});

test('editing a form changes neither its original nor the cached record', () => {
  const form = mergeForm(null, before);
  form.here.rules.push({ buy: 7 });
  expect(form.before).toEqual(before);
  expect(before.rules).toHaveLength(1);
});

test("a form is merged into the current record, and isn't saved if that can't be read", async () => {
  const sent = vi.fn();
  const { toasts, answers } = await openCity({ player: '@anna', answers: { empire_set_profile: sent } });
  const { saveForm } = await import('./forms.ts');
  const { rpc } = await import('../../core/backend.ts');
  const words = { bio: '', color: 'red', fav: '' };
  const save = () =>
    saveForm(
      'empire_set_profile',
      {
        form: { before: words, here: { ...words, fav: 'KORL' } },
        read: () => rpc('empire_profile', { p_handle: '@anna' }) as Promise<never>,
        args: ({ bio, color, fav }: typeof words) => ({ p_bio: bio, p_color: color, p_fav: fav }),
      },
      ({ fav }) => `${fav} saved`,
    );
  answers.empire_profile = new Error('busy');
  await save();
  expect(sent).not.toHaveBeenCalled();
  answers.empire_profile = { ...words, bio: 'I build' };
  await save();
  expect(sent).toHaveBeenCalledWith({ p_bio: 'I build', p_color: 'red', p_fav: 'KORL' });
  expect(toasts.at(-1)).toBe('KORL saved');
});

test('text typed while a form is being saved stays for the next save', async () => {
  const saved = { bio: 'I build', color: 'red', fav: '' };
  const form = mergeForm(null, { ...saved, bio: '' });
  const { answers } = await openCity({ player: '@anna' });
  const { saveForm } = await import('./forms.ts');
  const { zezoPanel } = await import('../showing.ts');
  const showForm = vi.fn();
  zezoPanel.after('form', () => showForm({ ...form.here }));
  form.here.bio = 'I build';
  answers.empire_set_profile = () => {
    form.here.fav = 'KORL';
    return {};
  };
  const args = ({ bio, color, fav }: typeof saved) => ({ p_bio: bio, p_color: color, p_fav: fav });
  const read = async () => ({ ...saved, bio: '', color: 'blue' });
  await saveForm('empire_set_profile', { form, read, args }, () => 'Saved');
  const now = { ...saved, color: 'blue' };
  expect(showForm).toHaveBeenLastCalledWith({ ...now, fav: 'KORL' });
  expect(form).toEqual({ before: now, here: { ...now, fav: 'KORL' } });
  expect(await toSave(form, now)).toEqual({ ...now, fav: 'KORL' });
});

test('saving again at once reverts nothing, even if the screen gets an older record', async () => {
  const old = { bio: '', color: 'red', fav: '' };
  const { answers } = await openCity({ player: '@anna' });
  const forms = await import('./forms.ts');
  const { zezoPanel } = await import('../showing.ts');
  const form = forms.mergeForm(null, old);
  let onServer = old;
  const args = (words: typeof old) => {
    onServer = words;
    return { p_bio: words.bio, p_color: words.color, p_fav: words.fav };
  };
  const save = () =>
    forms.saveForm('empire_set_profile', { form, read: async () => onServer, args }, () => 'Saved');
  let secondSave: ReturnType<typeof save> | undefined;
  zezoPanel.after('form', () => {
    if (secondSave) return;
    form.here.fav = 'KORL';
    secondSave = save();
  });
  form.here.bio = 'I build';
  const first = save();
  answers.empire_set_profile = async ({ p_fav }: Record<string, unknown>) => {
    if (p_fav) await first.then(() => forms.mergeForm(form, old));
    return {};
  };
  await first;
  await secondSave;
  expect(form.here).toEqual({ bio: 'I build', color: 'red', fav: 'KORL' });
});

test('a second save uses the form as it was when pressed, not a half-typed number', async () => {
  const old = { tp: 5, sl: 5, keep: 5000 };
  const { answers } = await openCity({ player: '@anna' });
  const forms = await import('./forms.ts');
  const form = forms.mergeForm(null, old);
  let onServer = old;
  const sent: (typeof old)[] = [];
  const args = (record: typeof old) => {
    sent.push(record);
    return { p_bio: JSON.stringify(record), p_color: '', p_fav: '' };
  };
  let answer = () => {};
  const late = new Promise<void>((done) => {
    answer = done;
  });
  answers.empire_set_profile = async () => {
    await late;
    onServer = sent.at(-1) ?? onServer;
    return {};
  };
  const save = () =>
    forms.saveForm('empire_set_profile', { form, read: async () => onServer, args }, () => 'Saved');
  form.here.tp = 8;
  const first = save();
  form.here.sl = 7;
  form.here.tp = 5;
  const second = save();
  form.here.keep = 6;
  answer();
  await Promise.all([first, second]);
  expect(sent).toEqual([
    { ...old, tp: 8 },
    { ...old, sl: 7 },
  ]);
  expect(form.here).toEqual({ tp: 5, sl: 7, keep: 6 });
});

test("an agent's rule is saved as it was when pressed, not with a half-typed price", async () => {
  const old = { rules: [{ code: 'KORL', sell_above: 25 }] };
  const { answers } = await openCity({ player: '@anna' });
  const forms = await import('./forms.ts');
  const form = forms.mergeForm(null, old);
  let sent: unknown;
  answers.exchange_agent_set = ({ p_rules }: Record<string, unknown>) => {
    sent = p_rules;
  };
  const type = (sell_above: number) =>
    form.here.rules[0] && Object.assign(form.here.rules[0], { sell_above });
  const read = async () => old;
  const args = ({ rules }: typeof old) => ({ p_active: true, p_rules: rules as never, p_budget: 0 });
  type(30);
  const saving = forms.saveForm('exchange_agent_set', { form, read, args }, () => 'Saved');
  type(3);
  await saving;
  expect(sent).toEqual([{ code: 'KORL', sell_above: 30 }]);
  expect(form.here.rules[0]?.sell_above).toBe(3);
});

test("stopping an agent doesn't save unfinished input", async () => {
  const old = { active: true, budget: '500' };
  const { answers } = await openCity({ player: '@anna', answers: { exchange_agent_set: {} } });
  const forms = await import('./forms.ts');
  const form = forms.mergeForm(null, old);
  form.here.budget = '-';
  const sent = vi.fn();
  answers.exchange_agent_set = sent;
  const args = ({ active, budget }: typeof old) => ({
    p_active: active,
    p_rules: [],
    p_budget: Number(budget),
  });
  const saving = { form, change: { active: false }, isAlone: true, read: async () => old, args };
  await forms.saveForm('exchange_agent_set', saving, () => 'Off');
  expect(sent).toHaveBeenCalledWith({ p_active: false, p_rules: [], p_budget: 500 });
  expect(form.here).toEqual({ active: false, budget: '-' });
});
