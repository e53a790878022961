import { UP } from '../../picture/projection.ts';

export interface Look {
  readonly skin: string;
  readonly hair: string;
  readonly hairStyle: HairStyle;
  readonly beard?: boolean;
  readonly cap?: string;
  readonly glasses?: boolean;
  /** Half the width of the body, in metres. */
  readonly shoulders: number;
  readonly waist: number;
  readonly hips: number;
  readonly height: number;
  readonly top: string;
  readonly shirt?: string;
  readonly sleeves: 'long' | 'short' | 'none';
  readonly bottom: string;
  readonly bottomStyle: 'trousers' | 'skirt';
  readonly shoes: string;
  readonly backpack?: string;
  readonly handbag?: string;
}

/** "bald" leaves a ring of hair, "shaved" none. */
export type HairStyle =
  | 'cropped'
  | 'ponytail'
  | 'curly'
  | 'long'
  | 'loose'
  | 'bun'
  | 'bald'
  | 'shaved'
  | 'spiky'
  | 'afro'
  | 'mohawk';

/** Height in world pixels. People are drawn far larger than houses, to be visible. */
const PERSON_HEIGHT = 20;
const METRES_TALL = 1.77;

export function scaleOf({ height }: Pick<Look, 'height'>): number {
  return (PERSON_HEIGHT / UP / METRES_TALL) * height;
}
