import { truncate } from '../text.ts';
import { coloursOf } from './colours.ts';
import { oneOf } from './input-checks.ts';

export const SHAPES = ['board', 'round', 'neon', 'banner'] as const;
export const SIGN_ICONS = [
  '🏙️',
  '🍔',
  '☕',
  '💈',
  '🏦',
  '🚗',
  '💎',
  '🐂',
  '🍕',
  '🏠',
  '🛍️',
  '⚡',
  '🎮',
  '🎵',
  '🌴',
  '🚀',
] as const;
export const MAX_LENGTHS = { t1: 22, t2: 30 };

export interface Sign {
  sh: (typeof SHAPES)[number];
  /** The large text, in capitals, and the small one. */
  t1: string;
  t2: string;
  ic: (typeof SIGN_ICONS)[number];
  /** The colours of the sign and of its text. */
  bg: string;
  fg: string;
}

const NEW_SIGN: Sign = { sh: 'board', t1: '', t2: '', ic: '🏙️', bg: '#e84142', fg: '#ffffff' };

/** Reads a sign. Defaults replace invalid fields. */
export function signFrom(input: unknown): Sign {
  const { sh, t1, t2, ic, ...more } = Object(input) as Record<string, unknown>;
  return {
    ...NEW_SIGN,
    ...coloursOf(more, 'bg', 'fg'),
    t1: lineOf(t1, MAX_LENGTHS.t1).toUpperCase(),
    t2: lineOf(t2, MAX_LENGTHS.t2),
    sh: oneOf(SHAPES, sh),
    ic: oneOf(SIGN_ICONS, ic),
  };
}

function lineOf(input: unknown, most: number) {
  return typeof input === 'string' ? truncate(input, most) : '';
}

export function readSign({ sign }: Record<string, unknown>) {
  return { cat: 'sign', sign: signFrom(sign) };
}
