import { tellAchievements } from './progress/tell-achievements.ts';

/** What the player has just done is said first. */
const MOMENT = 1500;

/** Tells of an achievement that a reward has brought. */
export function tellSoon() {
  setTimeout(() => tellAchievements().catch(() => {}), MOMENT);
}
