/** Goes on after a sentence that sends players to the team, as far as a setting tells where that is. */
export function whereTheTeamIs() {
  const address = SETTINGS.teamAddress || SETTINGS.xAccount.replace(/^https?:\/\//, '');
  return address ? ` You reach it at ${address}.` : '';
}
