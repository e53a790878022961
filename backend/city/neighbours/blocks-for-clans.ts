/** Keeps some neighbourhoods empty, so that new clans find one for their district. */

import { CITY_ACCOUNT } from '../../../records/city.ts';
import { blockOf, CN, DT, LAND, SPECIAL, sbKey, WAR, zoneXY } from '../../../records/plots.ts';
import { type Call, everyStart } from '../../define.ts';
import type { Plot } from '../plots/buildings.ts';
import type { Point } from '../plots/ground.ts';
import { leaveLand } from '../plots/take-down.ts';
import { buyOut } from './buying-out.ts';
import { deleteVehicles } from './moving-away.ts';
import { aiPlayersOf } from './neighbours.ts';

/** Empty neighbourhoods after each start. */
const EMPTY_BLOCKS = 3;

/** The first corner of each block that a clan could claim. */
const blocks = Array.from({ length: (LAND / 8) * (CN / 8) }, (_, index) => ({
  x: 8 * (index % (LAND / 8)),
  y: 8 * Math.floor(index / (LAND / 8)),
})).filter(({ x, y }) => {
  const [block, zone] = [blockOf(x, y), zoneXY(x, y)];
  const isCity = !SPECIAL.includes(zone) && zone !== 'industrial' && zone !== 'harbor' && zone !== 'hills';
  return isCity && block !== DT && !WAR.includes(block) && sbKey(x, y) === null;
});

type OwnedPlot = Plot & { owner: string };

export const blocksForClans = everyStart(async (call) => {
  const claimed = await call.all<{ block: number }>`select block from clans where block is not null`;
  const districts = new Set(claimed.map(({ block }) => block));
  const aiPlayers = await aiPlayersOf(call);
  const city = await call.one<{ id: string }>`select id from players where handle = ${CITY_ACCOUNT}`;
  const free = blocks.filter(({ x, y }) => !districts.has(blockOf(x, y)));
  const plotsByBlock = new Map<Point, OwnedPlot[]>();
  for (const block of free) plotsByBlock.set(block, await plotsIn(call, block));
  const isTheirs = ({ owner, item }: OwnedPlot) =>
    aiPlayers.some(({ id }) => id === owner) || (owner === city?.id && item === 'road');
  let open = [...plotsByBlock.values()].filter(({ length }) => !length).length;
  const movable = [...plotsByBlock.values()].filter((plots) => plots.length && plots.every(isTheirs));
  for (const plots of movable.sort((one, other) => one.length - other.length)) {
    if (open >= EMPTY_BLOCKS) return;
    for (const plot of plots) {
      const owner = aiPlayers.find(({ id }) => id === plot.owner);
      if (!owner) {
        await leaveLand(call, [plot]);
        continue;
      }
      await buyOut(call, owner, plot);
      await deleteVehicles(call, owner.id);
    }
    open++;
  }
});

function plotsIn(call: Call, { x, y }: Point) {
  return call.all<OwnedPlot>`select * from plots where x between ${x} and ${x + 7} and y between ${y} and ${y + 7}`;
}
