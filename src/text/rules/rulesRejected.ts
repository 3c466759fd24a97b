/** Why a rules file is not used. The message is shown to the user. */
export class RulesRejected extends Error {
  override readonly name = 'RulesRejected';
}
