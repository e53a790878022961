import { expect, test, vi } from 'vitest';
import { signOut, storeSignIn } from '../../../../core/player.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import type { SignIn } from '../../../../shared/sign-in-record.ts';
import { changeDraft, nftDraft } from './draft.ts';

test('a drawing belongs to its player even after their sign-in has ended', () => {
  const store = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => store.get(key) ?? null,
    setItem: (key: string, value: string) => store.set(key, value),
    removeItem: (key: string) => store.delete(key),
  });
  storeSignIn({ handle: '@Anna' } as SignIn);
  const anna = myKey();
  signOut(true);
  const px = '1'.repeat(1024);
  changeDraft({ px }, anna);
  expect(nftDraft().px).not.toBe(px);
  storeSignIn({ handle: '@Anna' } as SignIn);
  expect(nftDraft().px).toBe(px);
});
