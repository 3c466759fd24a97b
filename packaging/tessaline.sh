#!/bin/sh
# Starts the application on the Node beside this file. Its pages run in an installed Chromium.
# The folder may be a link that updates change, so it isn't followed.
here=$(cd "$(dirname "$0")" && pwd -L)
exec "$here/node" "$here/resources/app/dist/main/index.js" "$@"
