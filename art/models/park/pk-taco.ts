import { kiosk } from '../../kit/kiosk.ts';
import { cycle } from '../../kit/lists.ts';
import { material, shaded } from '../../kit/material.ts';
import type { FlatPoint, Model } from '../../kit/model.ts';
import { towardsTheViewer } from '../../kit/neon.ts';

const SHELL = material('#f5bd45', { glow: '#ffae2e', strength: 0.12 });
const FILLING = ['#6fc03a', '#d8362a', '#8fd44f', '#7a4326', '#5fae30', '#ffd95a'].map((color) =>
  material(color),
);
const RADIUS = 3.7;

/** An overfilled taco. */
export default function tacoStall(model: Model): void {
  kiosk(model, material('#e8643a'), '#1f9a8a', () =>
    towardsTheViewer(model, 0.2, () => {
      const half = Array.from({ length: 17 }, (_, step): FlatPoint => {
        const angle = (step / 16) * Math.PI;
        return [RADIUS * Math.cos(angle), RADIUS * 1.05 * Math.sin(angle)];
      });
      for (const side of [-1, 1])
        model.slab(half, 0.35, side > 0 ? SHELL : shaded(SHELL, 0.8), { z: side * 0.75, tilt: side * 0.2 });
      for (let piece = 0; piece < 54; piece++) {
        const angle = 0.12 + ((piece % 18) / 17) * (Math.PI - 0.24);
        const reach = RADIUS * (0.98 + 0.14 * model.random());
        const z = -0.9 + Math.floor(piece / 18) * 0.85;
        const place = { x: reach * Math.cos(angle), y: reach * 1.05 * Math.sin(angle), z, turn: piece };
        model.ball(
          0.5,
          cycle(FILLING, piece * 5 + Math.floor(piece / 18)),
          { ...place, scale: [1.2, 0.8, 1] },
          1,
        );
      }
      for (let spot = 0; spot < 16; spot++) {
        const [angle, reach] = [0.3 + ((spot * 2.4) % 2.5), 0.8 + (spot % 5) * 0.5];
        const place = { x: reach * Math.cos(angle), y: reach * Math.sin(angle) };
        model.ball(0.2, shaded(SHELL, 0.72), { ...place, z: 0.95 + place.y * 0.2, scale: [1, 1, 0.3] }, 1);
      }
    }),
  );
}
