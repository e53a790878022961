/** The text that players sign to prove that a wallet is theirs. The title says what for. */
export function proofText(title: string, handle: string, wallet: string, at: Date | number) {
  return [title, `Handle: ${handle}`, `Wallet: ${wallet}`, `Issued: ${new Date(at).toISOString()}`].join(
    '\n',
  );
}

/** The title for linking a wallet. */
export const LINK_TITLE = 'KORLAN Korl Zezo wallet';
/** The title for requests for play money. */
export const PLAY_MONEY_TITLE = 'KORLAN Korl Zezo play money';
