import { LOOK } from '../../../../../records/players/looks.ts';
import { shade } from '../../../../map/light/colours.ts';
import type { Attire } from '../attire.ts';

type Cloth = (brightness: number) => string;

/**
 * What a figure is drawn from. In this folder, lengths are in world pixels above the soles, before the figure is
 * scaled.
 */
export interface Body extends Record<keyof Attire['colours'], Cloth> {
  hairStyle: (typeof LOOK.hair)[number];
  cut: (typeof LOOK.top)[number];
  extra: (typeof LOOK.acc)[number];
  hat: string | null;
  /** How far the right arm and the left leg are in front, from -1 to 1. */
  swing: number;
  /** Draws more details of the face. */
  isNear: boolean;
}

export function bodyOf({ colours, hair, top, acc, hat }: Attire, phase: number, isNear: boolean): Body {
  return {
    skin: cloth(colours.skin),
    hair: cloth(colours.hair),
    top: cloth(colours.top),
    trousers: cloth(colours.trousers),
    shoes: cloth(colours.shoes),
    shirt: cloth(colours.shirt),
    tie: cloth(colours.tie),
    hairStyle: LOOK.hair[hair] ?? 'Short',
    cut: LOOK.top[top] ?? 'T-shirt',
    extra: LOOK.acc[acc] ?? 'None',
    hat,
    swing: Math.sin(phase),
    isNear,
  };
}

function cloth(colour: string): Cloth {
  return (brightness) => shade(colour, brightness);
}
