import type { Page } from 'playwright-core';

/** What a person sees of a page, also inside closed shadow roots, which locators cannot enter. */
export async function seeInside(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('DOM.enable');

  async function shown() {
    const { nodes } = await session.send('Accessibility.getFullAXTree');
    return nodes.flatMap(({ ignored, name, role, backendDOMNodeId }) => {
      const text: unknown = name?.value;
      return !ignored && typeof text === 'string' && backendDOMNodeId
        ? [{ text, role: String(role?.value), backendDOMNodeId }]
        : [];
    });
  }

  return {
    /** The texts, in the order of the page; or the names of all that has a role. */
    async texts(role = 'StaticText'): Promise<readonly string[]> {
      return (await shown()).filter((node) => node.role === role).map(({ text }) => text);
    },
    async click(text: string) {
      const node = (await shown()).find((each) => each.text === text);
      if (!node) throw new Error(`Nobody sees "${text}"`);
      const { backendDOMNodeId: backendNodeId } = node;
      const { quads } = await session.send('DOM.getContentQuads', { backendNodeId });
      const [left = 0, top = 0, , , right = 0, bottom = 0] = quads[0] ?? [];
      await page.mouse.click((left + right) / 2, (top + bottom) / 2);
    },
  };
}
