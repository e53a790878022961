export interface Skill {
  icon: string;
  name: string;
  level: number;
  /** Experience in all, where this level began, and where the next one does; the highest has none. */
  xp: number;
  from: number;
  next: number | null;
  /** What trains it. */
  how: string;
}

export interface SkillSheet {
  list: Skill[];
  /** The levels together, and the most they can be. */
  total: number;
  max: number;
}
