export const MAX_SKILL_LEVEL = 99;

export interface Skill {
  icon: string;
  name: string;
  level: number;
  /** The total experience, and where this level and the next begin. Null at the highest level. */
  xp: number;
  from: number;
  next: number | null;
  how: string;
}

export interface SkillSheet {
  list: Skill[];
  /** The sum of all levels, and the highest possible sum. */
  total: number;
  max: number;
}
