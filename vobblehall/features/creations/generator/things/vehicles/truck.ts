/*
 * Makes the builders for a bus, a lorry, a fire engine and an ambulance from one shared shape with
 * its front at high y. The options choose the colours and the body, and the returned builder draws
 * the chassis, the body, what belongs to that kind, the wheels and sometimes a load. The four
 * exports at the end are the calls that set the options.
 */
import { vxC, vxM } from '../../description.ts';
import type { Builder } from '../../entry.ts';
import type { VoxelKit } from '../../kit.ts';
import { darker } from '../../tones.ts';

/**
 * The colours are choices for vary, used when the wish names none. The stripe is likewise only a
 * default for the wish's second colour.
 */
interface Truck {
  colours: [string, string, string];
  body: 'seats' | 'cargo' | 'ladder' | 'help';
  stripe?: string;
  hasSirens?: boolean;
}

export function truck({ colours, body, stripe, hasSirens }: Truck): Builder {
  return (kit, wish) => {
    const { pi, box, both, vary } = kit;
    const load = vary('plain', 'luggage', 'flag');
    const colour = vxC(wish, 0, vary(...colours));
    const second = vxC(wish, 1, stripe ?? '#f4f4f2');
    const [paint, trim] = [pi(colour, vxM(wish)), pi(second, vxM(wish))];
    const [pane, under] = [pi(wish.parts.windows ?? '#2b3a58', 'metal'), pi('#2a2d35')];
    const roof = wish.roof ? pi(wish.roof) : paint;
    const isCab = body === 'cargo' || body === 'ladder';
    // Where the tall body starts. With a cab it begins at y 13, which leaves the back free for the
    // cargo box or the ladder deck; otherwise it runs the full length.
    const back = isCab ? 13 : 0;

    box(4, 0, 2, 16, 19, 4, under);
    box(4, back, 4, 16, 19.4, 13, paint);
    box(4, back, 13, 16, 19, 14, roof);
    box(5, 19, 8, 15, 20, 12, pane);
    both((x) => {
      // The ambulance has no side windows at y 1.5 and 6, as the cross fills y 2 to 8 there.
      if (isCab) box(x(4), 14.5, 8, x(3), 18, 12, pane);
      else
        for (const y of body === 'help' ? [10.5, 15] : [1.5, 6, 10.5, 15])
          box(x(5), y, 8, x(4), y + 3.4, 12, pane);
      box(x(5), 19, 5, x(7.4), 20, 7, pi(wish.parts.lights ?? '#fff3b0', 'neon'));
    });
    box(4, 19, 3, 16, 20, 4, pi('#c9ced6', 'metal'));
    if (body === 'cargo') {
      box(4, 0, 4, 16, 12, 16, trim);
      box(4, 0, 4, 16, 12, 5, pi(darker(second, 0.3)));
    } else if (body === 'ladder') {
      box(4, 0, 4, 16, 12.4, 9, paint);
      box(4, 0, 6, 16, 12.4, 7, trim);
      both((x) => box(x(7), 0, 11, x(8), 19, 12, pi('#e4e7ec', 'metal')));
      for (let y = 1; y < 19; y += 3) box(7, y, 11, 13, y + 1, 12, pi('#e4e7ec', 'metal'));
      box(8, 9, 9, 12, 12, 11, under);
    } else box(4, 0, 6, 16, 19.4, 7, trim);
    if (body === 'help') {
      // The two boxes cross at y 5, z 11, on the high x side only.
      box(15.4, 2, 10, 16, 8, 12, pi('#e84142'));
      box(15.4, 4, 8, 16, 6, 14, pi('#e84142'));
    }
    // A wished light colour goes to both the headlights and the sirens; without one they differ.
    if (hasSirens) both((x) => box(x(6), 15, 14, x(9), 17, 15.6, pi(wish.parts.lights ?? '#3a9dff', 'neon')));
    wheels(kit, pi(wish.parts.wheels ?? '#c9ced6', 'metal'));
    // The cargo box rises to 16 and the roof of the others to 14. Luggage skips the ladder body,
    // whose deck at the back ends at z 9.
    const top = body === 'cargo' ? 16 : 14;
    if (load === 'luggage' && body !== 'ladder') {
      box(6, 2, top, 10, 6, top + 3, pi('#8b5a2b', 'wood'));
      box(10, 3, top, 14, 8, top + 2, pi('#3dbb5c'));
    }
    if (load === 'flag') {
      box(15, 1, top, 16, 2, top + 7, under);
      box(10, 1, top + 4, 15, 2, top + 7, pi('#ffb020'));
    }
  };
}

/**
 * Puts wheels on two axles, at y 4 and y 15. The hub arrives as a finished paint, so only the tyre
 * is made here.
 */
function wheels({ solid, pi }: VoxelKit, hub: number) {
  const tyre = pi('#17181c');
  solid((x, y, z) => {
    const far = Math.min(Math.hypot(y - 4, z - 3), Math.hypot(y - 15, z - 3));
    const out = Math.abs(x - 10);
    return out > 4 && out < 7.4 && far < 3.2 && (far < 1.4 ? hub : tyre);
  });
}

export const bus = truck({ colours: ['#ffc21f', '#e84142', '#3dbb5c'], body: 'seats', stripe: '#2a2d35' });
export const lorry = truck({ colours: ['#3a6df0', '#3dbb5c', '#e84142'], body: 'cargo' });
export const fireEngine = truck({
  colours: ['#e03131', '#d9480f', '#ffc21f'],
  body: 'ladder',
  hasSirens: true,
});
export const ambulance = truck({
  colours: ['#f7fbff', '#ffe08a', '#e4e7ec'],
  body: 'help',
  stripe: '#e84142',
  hasSirens: true,
});
