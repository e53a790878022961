import { expect, test } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';
import type { BuilderMode } from './mode.ts';

test('changes after saving a new work belong to it, and the next one starts empty', async () => {
  const { kept } = await openCity({ player: '@Anna' });
  const { newEditor } = await import('./editor.ts');
  const { storeDraft, restoreDraft } = await import('./drafts.ts');
  const open = (place: string) => newEditor({ place, stored: () => ({}) } as BuilderMode);
  const editor = open('creation new');
  editor.d = { f: [[1, 1, 'f_wood']] };
  storeDraft(editor);
  editor.mode.place = 'creation 12';
  storeDraft(editor);
  expect([...kept.keys()].filter((key) => key.startsWith('korl-house'))).toEqual([
    'korl-house @anna creation 12',
  ]);
  expect(restoreDraft(open('creation new'))).toBe('');
  const reopened = open('creation 12');
  expect(restoreDraft(reopened)).toMatch('not saved yet');
  expect(reopened.d.f).toEqual(editor.d.f);
});

test("a stored design isn't kept as a draft, even while the window waits", async () => {
  const { kept } = await openCity({ player: '@Anna' });
  const { newEditor } = await import('./editor.ts');
  const { isUnsaved, storeDraft } = await import('./drafts.ts');
  let stored = {};
  const editor = newEditor({ place: 'creation new', stored: () => stored } as BuilderMode);
  editor.d = { f: [[1, 1, 'f_wood']] };
  storeDraft(editor);
  stored = editor.d;
  expect(isUnsaved(editor)).toBe(false);
  storeDraft(editor);
  expect([...kept.keys()].filter((key) => key.startsWith('korl-house'))).toEqual([]);
});
