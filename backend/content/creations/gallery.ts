/** What players may keep and do. */
export const creationRules = {
  drafts: 30,
};
