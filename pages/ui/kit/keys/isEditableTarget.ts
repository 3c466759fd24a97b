const FIELDS = ['INPUT', 'TEXTAREA', 'SELECT', 'OPTION'];

/** Whether keys pressed there are meant for a field. */
export function isEditableTarget(target: EventTarget | null): boolean {
  const element = target as Partial<HTMLElement> | null;
  return FIELDS.includes(element?.nodeName ?? '') || element?.isContentEditable === true;
}
