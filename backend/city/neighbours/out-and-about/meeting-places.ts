/** Builds the hotel, and stalls, sculptures and a barbecue at the meeting places, unless a player owns the plot. */
import { CITY_ACCOUNT } from '../../../../records/city.ts';
import { SPOTS } from '../../../../records/meeting-points.ts';
import { HOTEL } from '../../../../records/reserved-land.ts';
import { everyStart } from '../../../define.ts';
import { worthOfLand } from '../../plots/ground.ts';

export const meetingPlaces = everyStart(async (call) => {
  for (const place of [HOTEL, ...SPOTS.flatMap(({ stands }) => stands ?? [])]) {
    const { item, x, y } = place;
    await call.all`insert into plots (x, y, owner, land, paid, item)
      select ${x}, ${y}, id, ${worthOfLand(place)}, 0, ${item} from players where handle = ${CITY_ACCOUNT}
      on conflict do nothing`;
  }
});
