/** Players may build on the empty plots of those who let them. They pay, the building belongs to the plot's owner. */

export const MOST_PARTNERS = 10;

/** The answer of `empire_partner_list`. */
export interface BuildPartners {
  /** Whom the player lets build. */
  partners: string[];
  /** Who lets the player build. */
  of: string[];
  /** Players who own land near the player's. The neighbours who came with the city build for nobody. */
  near: string[];
}
