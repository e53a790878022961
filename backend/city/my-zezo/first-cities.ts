import { firstCities } from '../../content/my-zezo/first-cities.ts';
import { once } from '../../define.ts';
import { aiPlayersOf } from '../neighbours/neighbours.ts';
import { emptyCity, storeCity } from './cities.ts';

/** AI players' small cities, so that there are some to visit and to beat from the start. */
export const neighboursCities = once(async (call) => {
  const aiPlayers = (await aiPlayersOf(call)).filter(({ is_bot }) => !is_bot);
  for (const [index, cells] of firstCities.entries()) {
    const owner = aiPlayers[Math.floor(((index + 0.25) * aiPlayers.length) / firstCities.length)];
    if (owner) await storeCity(call, emptyCity(owner.id, call.now), cells);
  }
});
