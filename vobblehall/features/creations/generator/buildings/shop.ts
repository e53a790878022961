/*
 * Builds a shop with a display window, goods, an awning and a flat roof that carries a large model
 * of what it sells. The text of the wish decides whether that is sweets, flowers or gifts, or a
 * plain bag for another kind of shop. The floor count sets the top, where the model stands. The
 * window, base, door and awning follow the wall, as they replace or extend it.
 */
import { LOOKS, vxC, vxM, withoutColours, withoutCompanions } from '../description.ts';
import type { Builder } from '../entry.ts';
import { PAVING, WARM } from '../tones.ts';
import { withoutWords } from '../words.ts';
import { bush } from './grounds.ts';
import { awning, block, glazing, inset, type Plan, parapet, windows } from './parts.ts';

const KNOWN = 'shop store winkel candy snoep snoepwinkel sweet flower bloem bloemen gift cadeau'.split(' ');

/** Whether the wish names another kind of shop, such as a bookshop, which sells no sweets. */
function isOther(t: string) {
  // Strips companions, colours, looks and the known shop words, and then looks for a remaining
  // letter. A wish made up of such words alone leaves none and gives false. The pattern matches
  // lower case, so the text must arrive that way.
  return /[a-zà-ÿ]/.test(withoutWords(withoutColours(withoutCompanions(t)), [...LOOKS, ...KNOWN]));
}

export const shop: Builder = (kit, wish) => {
  const { pi, X, Y, box, sph, cyl, both, vary } = kit;
  const sells = isOther(wish.t) ? 'anything' : vary('sweets', 'flowers', 'gifts');
  const colour = vxC(wish, 0, vary('#fbe3ee', '#f4ead6', '#cfe6f5'));
  const [wall, trim] = [pi(colour, vxM(wish)), pi('#ffffff')];
  const cloth = wish.parts.awning ?? wish.acc ?? vxC(wish, 1, vary('#3a6df0', '#e84142', '#8a5cf6'));
  const plan: Plan = [1, 1, X - 1, Math.round(Y * 0.72)];
  const [x0, , x1, y1] = plan;
  const middle = Math.round(X / 2);
  const floors = Math.max(1, Math.min(wish.floors || (wish.big ? 3 : 2), 5));
  // The ground floor ends at layer 8 and each further floor adds 5, so two floors give 13 and the
  // maximum of five gives 28.
  const top = 8 + (floors - 1) * 5;

  box(0, 0, 0, X, Y, 1, pi(PAVING, 'stone'));
  block(kit, plan, 1, top, wall);
  windows(kit, plan, 2, 6, {
    every: 5,
    wide: 4,
    pane: pi(WARM, 'neon'),
    room: pi(WARM, 'neon'),
    ...glazing(kit, wish),
  });
  for (let floor = 1; floor < floors; floor++)
    windows(kit, plan, 4 + floor * 5, 7 + floor * 5, { every: 3, ...glazing(kit, wish) });
  block(kit, plan, 1, 2, pi(cloth));
  const goods = ['#ff5fa2', '#3ddc84', '#ffd23f', '#8a5cf6', '#ff8a3d'];
  // One ball per 2 cells along the window, leaving out those within 2 cells of the middle, where
  // the door goes.
  for (let x = x0 + 1, index = 0; x < x1 - 1; x += 2, index++)
    if (Math.abs(x + 0.5 - middle) > 2) sph(x + 0.5, y1 - 0.4, 3, 1, pi(goods[index % 5] as string));
  box(middle - 1, y1 - 1, 1, middle + 1, y1, 6, pi(wish.parts.door ?? cloth));
  // Over its depth of 3 the cloth lies in layers 7, 7 and 6, so it slopes away from the wall.
  awning(kit, x0, x1, y1, 7, 3, [pi(cloth), trim]);
  const roof = pi(wish.roof ?? '#ffffff');
  for (const z of [7, top]) block(kit, inset(plan, -0.4), z, z + 1, roof);
  parapet(kit, plan, top + 1, roof);
  const sign = wish.parts.sign ?? wish.cols[2];
  // The default colour serves the heart of the flower; the sign on the front appears when the wish
  // gives a colour for it.
  const neon = pi(sign ?? '#ffb020', 'neon');
  if (sign) box(x0 + 2, y1, 8, x1 - 2, y1 + 0.6, 10, neon);
  const [x, z] = [middle, top + 1];
  if (sells === 'sweets') {
    // A large lollipop.
    box(x - 0.5, y1 - 3, z, x + 0.5, y1 - 2, z + 5, trim);
    kit.solid((ax, ay, az) => {
      const far = Math.hypot(ax - x, az - z - 7.5);
      // Distance from the centre makes the rings: white up to 1.3, pink to 2.3, white to 3.6 and
      // pink to the edge at 4.6.
      const isRing = far < 1.3 || (far > 2.3 && far < 3.6);
      return far < 4.6 && ay > y1 - 4 && ay < y1 - 2 && pi(isRing ? '#ffffff' : '#ff4d8d');
    });
  } else if (sells === 'anything') {
    box(x - 3, y1 - 5, z, x + 3, y1 - 1, z + 6, pi(cloth));
    box(x - 3, y1 - 5, z + 2, x + 3, y1 - 0.6, z + 4, trim);
    both((side) =>
      box(x + (side(0) ? 1 : -2), y1 - 3.5, z + 6, x + (side(0) ? 2 : -1), y1 - 2.5, z + 8, trim),
    );
    box(x - 2, y1 - 3.5, z + 8, x + 2, y1 - 2.5, z + 9, trim);
  } else if (sells === 'gifts') {
    box(x - 3, y1 - 6, z, x + 3, y1 - 1, z + 5, pi(cloth));
    box(x - 0.6, y1 - 6, z, x + 0.6, y1 - 0.8, z + 5.4, pi('#ffd23f'));
    both((side) => sph(x + (side(0) ? 1.6 : -1.6), y1 - 3.5, z + 6, 1.5, pi('#ffd23f'), 1, 1));
  } else {
    for (let petal = 0; petal < 5; petal++) {
      // Petals sit 72 degrees apart at a distance of 2.4. Their centres are about 2.8 apart, less
      // than two radii of 1.6, so they overlap into a closed ring.
      const angle = (petal / 5) * 2 * Math.PI + 0.3;
      sph(x + Math.cos(angle) * 2.4, y1 - 2, z + 4.5 + Math.sin(angle) * 2.4, 1.6, pi('#ff5fa2'), 1);
    }
    sph(x, y1 - 1.6, z + 4.5, 1.5, neon, 1);
    box(x - 0.5, y1 - 2.5, z, x + 0.5, y1 - 1.5, z + 2, pi('#2f9e4f'));
  }
  both((side) => {
    cyl(side(2), Y - 1.5, 1, 2.4, 1, pi('#8b5a2b', 'wood'));
    bush(kit, side(2), Y - 1.5, 2, 1.4);
  });
};
