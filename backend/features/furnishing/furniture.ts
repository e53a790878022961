/** Furniture that players buy for coins. */
import type { FurniturePiece } from '../../../records/furnishing/home.ts';
import { empireOf } from '../../city/empire.ts';
import { soldPiece } from '../../city/furnishing/catalogue.ts';
import { FURNITURE, hasRoom } from '../../city/furnishing/furniture.ts';
import { need, proc, reads, text } from '../../define.ts';

export const empire_furn_mine = reads({}, async (call): Promise<FurniturePiece[]> => {
  const me = await call.me();
  const pieces = await call.all<{ id: number; code: string; x: number | null; y: number | null }>`select
      furniture.id, code, x, y from furniture left join plots on building = home
    where furniture.owner = ${me.id}
      and furniture.id not in (select thing from things_in_shops() where kind = ${FURNITURE}) order by furniture.id`;
  return pieces.map(({ id, code, x, y }) => ({ id, code, used: x === null || y === null ? null : { x, y } }));
});

export const empire_furn_buy = proc({ p_code: text }, async (call, { p_code: code }) => {
  const me = await call.me();
  const { lvl, cost } = soldPiece(code);
  need((await empireOf(call, me)).level >= lvl, 'level_low');
  need(await hasRoom(call, me, 1), 'too_many');
  await call.pay(me.id, -cost, 'furniture');
  return call.one<{
    id: number;
  }>`insert into furniture (code, owner) values (${code}, ${me.id}) returning id`;
});
