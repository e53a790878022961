import { expect, test } from 'vitest';
import { openCity } from '../../../map/sync/city-for-tests.ts';

function element() {
  return { value: '', textContent: '', dataset: {}, append() {} };
}

test.each([
  ['kayak', '500', '100'],
  ['kayak', '1000', '190'],
  ['jetski', '0', '480'],
])('a %s for %s coins a day is offered for as much in $KORL: %s', async (model, price, korl) => {
  const { ZEZO } = await openCity({ player: '@anna' });
  Object.assign(document, { createElement: element });
  ZEZO.me = { wallet: '0xa' } as never;
  const { P } = await import('../../../core/page/prices.ts');
  (P as Map<string, unknown>).set('KORL', { price: 0.0004 });
  const { priceFields } = await import('./renting-out.ts');
  const write = (field: HTMLInputElement | undefined, text: string) => {
    Object.assign(field ?? {}, { value: text });
    field?.oninput?.({} as InputEvent);
  };
  const fields = priceFields(element() as never, { id: 1, model });
  write(fields.coins, price);
  expect(fields.korl?.value).toBe(korl);
  // The owner's own price stays.
  write(fields.korl, '300');
  write(fields.coins, '700');
  expect(fields.korl?.value).toBe('300');
});
