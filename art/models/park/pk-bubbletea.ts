/*
 * Sets a giant cup of layered tea on a round kiosk. One linear radius function shapes the tea and
 * places the pearls, so both follow the same flaring wall, and the lid and straw close the top at
 * y 4.8.
 */
import { ringOf } from '../../kit/glass.ts';
import { roundKiosk } from '../../kit/kiosk.ts';
import { material, WHITE } from '../../kit/material.ts';
import type { Model } from '../../kit/model.ts';

const PEARL = material('#3a2018', { gloss: 0.8 });
/** From the bottom up. */
const LAYERS = ['#b06a3a', '#c98a55', '#e0ae7c', '#f2d3ab'];

/** Layers of milk tea with black pearls and a wide straw. */
export default function bubbleTeaStall(model: Model): void {
  roundKiosk(model, material('#b9a2e8'), '#8a6fd8', () => {
    const radiusAt = (y: number) => 1.75 + y * 0.17;
    for (const [layer, color] of LAYERS.entries()) {
      // Layers are 1.2 high and share the radius where they meet: layer 1 widens from 1.954 at y
      // 1.2 to 2.158 at y 2.4.
      const y = layer * 1.2;
      const tea = material(color, { gloss: 0.6, glow: color, strength: 0.16 });
      model.cylinder([radiusAt(y), radiusAt(y + 1.2)], 1.2, tea, { y }, 32);
    }
    // Pearls are centred on the wall, so half of each shows. The rows hold 13, 11 and 9, turned
    // against each other.
    for (const [row, y] of [0.35, 0.95, 1.5].entries())
      for (const [x, , z] of ringOf(13 - row * 2, radiusAt(y), 0, { turn: row * 0.3 }))
        model.ball(0.36, PEARL, { x, y, z }, 1);
    model.cylinder(2.75, 0.4, WHITE, { y: 4.8 }, 32);
    const lid = material('#e8f4ff', { gloss: 0.9, glow: '#bfe0ff', strength: 0.15 });
    model.ball(2.4, lid, { y: 5.1, scale: [1, 0.75, 1] });
    // Starts under the dome and leaves through it.
    model.bar([0, 5, 0], [1.3, 9, -1.3], 0.48, material('#ff5f9c', { gloss: 0.4 }), 14);
  });
}
