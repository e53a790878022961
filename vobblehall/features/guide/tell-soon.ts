import { showNewAchievements } from './progress/tell-achievements.ts';

/** Lets the message about the player's last action come first. */
const DELAY_MS = 1500;

/** Shows achievements that come with a reward. */
export function showAchievementsSoon() {
  setTimeout(() => showNewAchievements().catch(() => {}), DELAY_MS);
}
