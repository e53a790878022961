/**
 * Beside each page with people lies one that tells what its pixels show: red is the part in this list, from 1 on, in
 * steps of 20, and green how bright its colour is in full light.
 */
export const CLOTHES = ['top', 'shirt', 'tie', 'forearm', 'bottom', 'head'] as const;
export const CLOTHES_STEP = 20;

export type BodyPart = (typeof CLOTHES)[number];
