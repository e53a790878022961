/** The outlines of a frame in a box of 100 × 100: the rim, and the core within it. */
export interface Frame {
  rim: string;
  core: string;
}

export const frames = {
  round: { rim: circle(47), core: circle(35) },
  hex: {
    rim: 'M50 3 91 26.5V73.5L50 97 9 73.5V26.5z',
    core: 'M50 15 80.5 32.5V67.5L50 85 19.5 67.5V32.5z',
  },
  shield: {
    rim: 'M50 3 89 15V47C89 72 71 88 50 97 29 88 11 72 11 47V15z',
    core: 'M50 14 79 23V47C79 66 66 78 50 86 34 78 21 66 21 47V23z',
  },
  diamond: { rim: 'M50 2 98 50 50 98 2 50z', core: 'M50 15 85 50 50 85 15 50z' },
  seal: { rim: rosette(), core: circle(35) },
  octa: {
    rim: 'M32 3H68L97 32V68L68 97H32L3 68V32z',
    core: 'M36 14H64L86 36V64L64 86H36L14 64V36z',
  },
} satisfies Record<string, Frame>;

export type Shape = keyof typeof frames;

export const ticks = Array.from({ length: 36 }, (_, i) => `M${at(i * 10, 44)}L${at(i * 10, 40.5)}`).join('');

function at(degrees: number, distance: number) {
  const angle = (degrees * Math.PI) / 180;
  const along = (part: number) => Math.round((50 + distance * part) * 10) / 10;
  return `${along(Math.cos(angle))} ${along(Math.sin(angle))}`;
}

function circle(radius: number) {
  return `M${50 - radius} 50a${radius} ${radius} 0 1 1 ${radius * 2} 0a${radius} ${radius} 0 1 1 ${-radius * 2} 0z`;
}

function rosette() {
  return `M${Array.from({ length: 36 }, (_, i) => at(i * 10 - 90, i % 2 ? 42 : 48)).join('L')}z`;
}
