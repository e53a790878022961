import { PHONE_GAME } from './sign-in-place.ts';

/**
 * Whether the first view does without a page of pictures. On a narrow screen it shows the city from so far away that nobody is
 * drawn in its streets; the phone's game begins nearer.
 */
export function comesLater(page: string) {
  return page.includes('-pp-') && innerWidth < 600 && !PHONE_GAME.test(location.search);
}
