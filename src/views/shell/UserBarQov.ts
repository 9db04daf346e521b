/**
 * The user's name is a token, while the location is an empty container.
 */
export const UserBarQov = {
  content: `
    <div id="userbar-meta">
      <p id="userbar-meta-user">%app-user%</p>
      <div id="userbar-meta-location"></div>
    </div>`,
};
