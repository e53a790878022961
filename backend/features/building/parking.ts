import { ownPlot } from '../../city/plots/buildings.ts';
import { int, need, optional, proc } from '../../define.ts';

/** Parks a car on the player's driveway. With null, only removes the car that stands there. */
export const empire_park = proc(
  { p_x: int, p_y: int, p_car: optional(int) },
  async (call, { p_x: x, p_y: y, p_car }) => {
    const me = await call.me();
    need((await ownPlot(call, me, { x, y })).item === 'driveway', 'not_driveway');
    await call.all`update vehicles set x = null, y = null where x = ${x} and y = ${y}`;
    if (p_car === null) return true;
    const parked = await call.all`update vehicles set x = ${x}, y = ${y}
      from car_models where code = model and kind = 'car' and id = ${p_car} and owner = ${me.id} returning id`;
    need(parked.length, 'no_car');
    return true;
  },
);
