#!/bin/sh
# What people start. Updates change where `app` leads, and leave this file as it is.
here=$(dirname "$(readlink -f "$0")")
exec "$here/app/tessaline" "$@"
