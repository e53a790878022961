/** The first buildings on Zare Vurez. They belong to the wealthiest AI players. */
import { ISLAND } from '../../../records/plots.ts';
import { type Call, once } from '../../define.ts';
import { itemByCode } from '../economy/catalogue.ts';
import { newBuilding, placeBuilding } from '../plots/buildings.ts';
import { worthOfLand } from '../plots/ground.ts';
import { aiPlayersOf } from './neighbours.ts';

/** One household a line, with its buildings and their places. The wealthiest AI player gets the first one. */
export const households = `
  resort 21,19; pool 20,19; palm 21,20; fountain 20,20; palm 22,19
  resort 12,12; palm 13,12; pool 12,13; flowers 13,13
  resort 18,5; tikibar 19,4; palm 18,4
  resort 6,18; pool 5,18; palm 6,19; beachvilla 5,19
  tikibar 24,22; palm 25,22; beachvilla 24,21
  tikibar 17,22; beachvilla 18,22; flowers 18,21
  beachvilla 26,17; pool 26,18; palm 25,18
  tikibar 8,22; beachvilla 9,22; palm 9,21
  beachvilla 12,9; palm 12,10; flowers 11,9
  beachvilla 24,13; flowers 24,14
  beachvilla 20,9; pool 20,10
  beachvilla 5,21; palm 6,21
  beachvilla 17,13; fountain 17,12
  tikibar 10,18; palm 10,17`
  .trim()
  .split('\n')
  .map((household) =>
    household.split(';').map((building) => {
      const [code = '', place = ''] = building.trim().split(' ');
      const [x = 0, y = 0] = place.split(',').map(Number);
      return { code, x: ISLAND + x, y: ISLAND + y };
    }),
  );

export const islanders = once(async (call) => {
  const aiPlayers = new Set((await aiPlayersOf(call)).map(({ id }) => id));
  const wealthiest = await call.all<{ id: string }>`select players.id
    from empires join players using (handle) order by value desc, handle`;
  const owners = wealthiest.filter(({ id }) => aiPlayers.has(id));
  for (const [index, buildings] of households.entries()) {
    const owner = owners[index];
    if (owner) await placeHousehold(call, owner.id, buildings);
  }
});

async function placeHousehold(call: Call, owner: string, buildings: (typeof households)[number]) {
  await call.insert(
    'plots',
    buildings.map(({ x, y }) => ({ x, y, owner, land: worthOfLand({ x, y }), paid: 0 })),
  );
  for (const { code, x, y } of buildings) {
    const item = itemByCode.get(code);
    if (item) await placeBuilding(call, [{ x, y }], newBuilding(item, call.now));
  }
}
