import { afterEach, expect, test, vi } from 'vitest';
import { openCity } from './city-for-tests.ts';
import { mergeForm, toSave } from './forms.ts';

const asked = vi.hoisted(() => vi.fn());
vi.mock('../../shared/ask.ts', () => ({ askChoice: asked }));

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
    'the same in the same way',
    { rules: [{ buy: 6, most: 1 }] },
    { rules: [{ most: 1, buy: 6 }] },
    { rules: [{ buy: 6, most: 1 }] },
  ],
])('a form in which %s was changed leaves what another device has saved', async (_, here, there, saved) => {
  const form = { before, here: { ...before, ...here } };
  expect(await toSave(form, { ...before, ...there })).toEqual({ ...before, ...saved });
  expect(asked).not.toHaveBeenCalled();
});

test('where two devices have changed the same, the player chooses, also once the form has been filled in again', async () => {
  const there = { ...before, motto: 'Late', open: false };
  const form = mergeForm({ before, here: { ...before, motto: 'Never', rules: [] } }, there);
  expect(form.here).toEqual({ motto: 'Never', open: false, rules: [] });
  for (const chosen of [0, 1, 2]) {
    asked.mockImplementationOnce((_, choices) => choices[chosen]?.value ?? null);
    const motto = ['Never', 'Late'][chosen];
    expect(await toSave(form, there, ['motto'])).toEqual(motto ? { motto, open: false, rules: [] } : null);
  }
  expect(asked.mock.calls[0]?.[1]).toMatchObject([{ words: 'Never' }, { words: 'Late' }]);
});

test('what was saved although its answer got lost is no other device’s', async () => {
  asked.mockClear();
  const form = { before, here: { ...before, motto: 'Noon' } };
  const there = await toSave(form, before);
  form.here.motto = 'Night';
  expect(await toSave(form, there ?? before)).toEqual({ ...before, motto: 'Night' });
  expect(asked).not.toHaveBeenCalled();
});

test.each([
  ['a blank', 'Noon ', 'Noon'],
  ['an empty line', 'Noon.\n\nNight.', 'Noon.\nNight.'],
  ['small letters', 'nvda', 'NVDA'],
])('%s that the city leaves out is no other device’s change', async (_, written, kept) => {
  asked.mockClear();
  const saved = await toSave({ before, here: { ...before, motto: written } }, before);
  const form = { before: saved ?? before, here: { ...before, motto: 'Dusk' } };
  expect(await toSave(form, { ...before, motto: kept })).toEqual({ ...before, motto: 'Dusk' });
  expect(asked).not.toHaveBeenCalled();
});

test('what another device has gone back to is its own, also where the same was saved here before', async () => {
  const saved = { ...before, motto: 'Noon' };
  await toSave({ before, here: saved }, before);
  const form = { before: { ...before, motto: 'Night' }, here: { ...before, motto: 'Dawn' } };
  asked.mockReset().mockReturnValue(null);
  expect(await toSave(form, saved, ['motto'])).toBeNull();
});

test('what is written in a form changes neither what it began with nor what is known', () => {
  const form = mergeForm(null, before);
  form.here.rules.push({ buy: 7 });
  expect(form.before).toEqual(before);
  expect(before.rules).toHaveLength(1);
});

test('a form is saved on top of the record as the city has it now, and not at all while that cannot be read', async () => {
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

test('what the player goes on to write while a form is being saved is theirs to save next, beside what was saved', async () => {
  const saved = { bio: 'I build', color: 'red', fav: '' };
  const form = mergeForm(null, { ...saved, bio: '' });
  const { answers } = await openCity({ player: '@anna' });
  const { saveForm } = await import('./forms.ts');
  const { zezoPanel } = await import('../showing.ts');
  const shown = vi.fn();
  zezoPanel.after('form', () => shown({ ...form.here }));
  form.here.bio = 'I build';
  answers.empire_set_profile = () => {
    form.here.fav = 'KORL';
    return {};
  };
  const args = ({ bio, color, fav }: typeof saved) => ({ p_bio: bio, p_color: color, p_fav: fav });
  const read = async () => ({ ...saved, bio: '', color: 'blue' });
  await saveForm('empire_set_profile', { form, read, args }, () => 'Saved');
  const now = { ...saved, color: 'blue' };
  expect(shown).toHaveBeenLastCalledWith({ ...now, fav: 'KORL' });
  expect(form).toEqual({ before: now, here: { ...now, fav: 'KORL' } });
  expect(await toSave(form, now)).toEqual({ ...now, fav: 'KORL' });
});

test('a form that is saved again at once takes nothing back, though its screen is still told what was there before', async () => {
  const old = { bio: '', color: 'red', fav: '' };
  const { answers } = await openCity({ player: '@anna' });
  const forms = await import('./forms.ts');
  const { zezoPanel } = await import('../showing.ts');
  const form = forms.mergeForm(null, old);
  let there = old;
  const args = (words: typeof old) => {
    there = words;
    return { p_bio: words.bio, p_color: words.color, p_fav: words.fav };
  };
  const save = () =>
    forms.saveForm('empire_set_profile', { form, read: async () => there, args }, () => 'Saved');
  let again: ReturnType<typeof save> | undefined;
  zezoPanel.after('form', () => {
    if (again) return;
    form.here.fav = 'KORL';
    again = save();
  });
  form.here.bio = 'I build';
  const first = save();
  answers.empire_set_profile = async ({ p_fav }: Record<string, unknown>) => {
    if (p_fav) await first.then(() => forms.mergeForm(form, old));
    return {};
  };
  await first;
  await again;
  expect(form.here).toEqual({ bio: 'I build', color: 'red', fav: 'KORL' });
});

test('a press while the last save is on its way saves what was there then, and not half a number that is typed since', async () => {
  const old = { tp: 5, sl: 5, keep: 5000 };
  const { answers } = await openCity({ player: '@anna' });
  const forms = await import('./forms.ts');
  const form = forms.mergeForm(null, old);
  let there = old;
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
    there = sent.at(-1) ?? there;
    return {};
  };
  const save = () =>
    forms.saveForm('empire_set_profile', { form, read: async () => there, args }, () => 'Saved');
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

test('an agent’s rule is saved as it was at the press, and not with half a price that is typed since', async () => {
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

test('what stops something saves nothing that is still being written', async () => {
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
