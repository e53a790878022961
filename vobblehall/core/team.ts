/** A sentence with the team's address, or an empty text if the settings name none. */
export function teamContact() {
  const address = SETTINGS.teamAddress || SETTINGS.xAccount.replace(/^https?:\/\//, '');
  return address ? ` You reach it at ${address}.` : '';
}
