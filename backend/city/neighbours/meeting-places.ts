/** The city puts up stalls, sculptures and a barbecue where people meet, unless a player lives there. */
import { CITY_ACCOUNT } from '../../../records/city.ts';
import { SPOTS } from '../../../records/meeting-points.ts';
import { everyStart } from '../../define.ts';
import { worthOfLand } from '../ground.ts';

export const meetingPlaces = everyStart(async (call) => {
  for (const { stands } of SPOTS) {
    if (!stands) continue;
    const { item, x, y } = stands;
    await call.all`insert into plots (x, y, owner, land, paid, item)
      select ${x}, ${y}, id, ${worthOfLand(stands)}, 0, ${item} from players where handle = ${CITY_ACCOUNT}
      on conflict do nothing`;
  }
});
