import { type FurnitureRow, VAULT_GROUP } from '../../../records/furnishing/furniture.ts';
import { furniture } from '../../content/furnishing/furniture.ts';
import { vaultItems } from '../../content/shops/vault-shop.ts';
import { everyStart, need } from '../../define.ts';

const fromVault = vaultItems.map(({ code, name, w, d }) => ({
  ...{ code, name, w, d },
  ...({ cat: VAULT_GROUP, lvl: 1, cost: 0 } as const),
}));

export const furnitureRows: ReadonlyMap<string, FurnitureRow> = new Map(
  [...furniture, ...fromVault].map((row, sort) => [row.code, { ...row, sort }]),
);

export const furnitureStore = everyStart(async (call) => {
  await call.all`delete from furniture_kinds`;
  await call.insert('furniture_kinds', [...furnitureRows.values()]);
});

/** Refuses furniture that isn't sold for coins. */
export function soldPiece(code: string) {
  const row = furnitureRows.get(code);
  need(row && row.cat !== VAULT_GROUP, 'bad_code');
  return row;
}
