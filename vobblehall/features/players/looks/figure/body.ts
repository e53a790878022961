import { type AvatarLook, LOOK } from '../../../../../records/looks.ts';
import { shade } from '../../../../map/light/colours.ts';

/** A colour as a face shows it that lies so bright. */
type Cloth = (brightness: number) => string;

/** What a figure is made of. Lengths are world pixels from the soles, before the figure is stretched. */
export interface Body {
  skin: Cloth;
  hair: Cloth;
  top: Cloth;
  sleeve: Cloth;
  trousers: Cloth;
  shoes: Cloth;
  hairStyle: (typeof LOOK.hair)[number];
  cut: (typeof LOOK.top)[number];
  extra: (typeof LOOK.acc)[number];
  /** How far the right arm and the left leg are in front, from -1 to 1. */
  swing: number;
  /** From near, a face has more to show. */
  isNear: boolean;
}

export function bodyOf(look: AvatarLook, phase: number, isNear: boolean): Body {
  const skin = cloth(LOOK.skin[look.skin ?? 0] ?? LOOK.skin[0]);
  const top = cloth(look.topc ?? '#e84142');
  const cut = LOOK.top[look.top ?? 0] ?? 'T-shirt';
  return {
    skin,
    hair: cloth(look.hairc ?? '#1d1a18'),
    top,
    sleeve: cut === 'Tank top' ? skin : top,
    trousers: cloth(look.legsc ?? '#1d2a44'),
    shoes: cloth(look.shoec ?? '#111111'),
    hairStyle: LOOK.hair[look.hair ?? 1] ?? 'Short',
    cut,
    extra: LOOK.acc[look.acc ?? 0] ?? 'None',
    swing: Math.sin(phase),
    isNear,
  };
}

function cloth(colour: string): Cloth {
  return (brightness) => shade(colour, brightness);
}
