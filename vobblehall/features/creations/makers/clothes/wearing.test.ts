/*
 * Checks that putting on an outfit waits for the player's own look and merges the two.
 */
import { expect, test } from 'vitest';
import { anna, later, openCity } from '../../../../map/sync/city-for-tests.ts';

test("an outfit keeps the player's face, even while the city loads", async () => {
  // Held back until `send`, so the outfit is requested while the player's look is still unknown.
  const me = later<object>();
  let worn: unknown;
  const city = await openCity({
    player: '@anna',
    answers: {
      empire_me: me.answer,
      empire_cr_work: { data: { look: { top: 2 } } },
      empire_set_look({ p_look }: Record<string, unknown>) {
        worn = p_look;
      },
    },
  });
  const { wear } = await import('./wearing.ts');
  const dressing = wear({ id: 1, name: 'Suit' }, {} as never);
  await expect.poll(() => city.calls).toContain('empire_cr_work');
  me.send({ ...anna, look: { skin: 3 } });
  await dressing;
  // The skin comes from the player, the top from the outfit.
  expect(worn).toMatchObject({ skin: 3, top: 2 });
});
